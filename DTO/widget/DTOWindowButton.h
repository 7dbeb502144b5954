#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOWindowButton : public DTOBaseButton {
    RECORD(DTOWindowButton, DTOBaseButton, "Window Buttons")
    OWNED(DTOPopupWindow, Window, "Window")
};

} // namespace pagemoor
