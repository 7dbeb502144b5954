#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// The button that opens and closes a window that slides in and out. Its position is measured from the
/// position of the window.
class DTOSlideButton : public DTOBaseButton {
    RECORD(DTOSlideButton, DTOBaseButton, "Slide Button")
    /// If this value is 1, the button only opens its window, and never closes it.
    FIELD(bool, ReopenWindow, "Reopen Window")
};

} // namespace pagemoor
