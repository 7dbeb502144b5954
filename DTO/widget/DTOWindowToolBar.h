#pragma once

#include "DTO/widget/DTOSlidingToolBar.h"

namespace pagemoor {

/// A tool bar with buttons that open small windows. It is a part of a "Cover Tool Bar".
class DTOWindowToolBar : public DTOSlidingToolBar {
    RECORD(DTOWindowToolBar, DTOSlidingToolBar, "Window Tool Bar")
    LIST(DTOWindowButton, Buttons, "Window Buttons")
};

} // namespace pagemoor
