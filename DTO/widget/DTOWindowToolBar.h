#pragma once

#include "DTO/widget/DTOSlidingToolBar.h"

namespace pagemoor {

class DTOWindowToolBar : public DTOSlidingToolBar {
    RECORD(DTOWindowToolBar, DTOSlidingToolBar, "Window Tool Bar")
    LIST(DTOWindowButton, Buttons, "Window Buttons")
};

} // namespace pagemoor
