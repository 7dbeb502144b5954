#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOWindowButton : public DTOBaseButton {
    RECORD(DTOWindowButton, DTOBaseButton, "Window Buttons")
    OWNED(DTOPopupWindow, Window, "Window")
};

} // namespace pagemoor
