#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// The button that opens and closes a slide window.
class DTOSlideButton : public DTOBaseButton {
    RECORD(DTOSlideButton, DTOBaseButton, "Slide Button")
    /// If this value is 1, the button does not close its window.
    FIELD(bool, ReopenWindow, "Reopen Window")
};

} // namespace pagemoor
