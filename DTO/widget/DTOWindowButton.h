#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button of a tool bar that opens and closes a small window.
class DTOWindowButton : public DTOBaseButton {
    RECORD(DTOWindowButton, DTOBaseButton, "Window Buttons")
    OWNED(DTOPopupWindow, Window, "Window")
};

} // namespace pagemoor
