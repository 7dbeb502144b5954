#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that opens a popup.
class DTOPMPopupDelegate : public DTOBaseButton {
    RECORD(DTOPMPopupDelegate, DTOBaseButton, "PM Popup Delegate")
    OWNED(DTOPMPopup, PmPopup, "PM Popup")
    OWNED(DTOPMModalLayer, PmModalLayer, "PM Modal Layer")
    /// The position of the open popup, measured from the lower left corner of the button. Inside a scroll
    /// container, the popup is cut off at the edge of the container.
    FIELD(float, MoveToX, "Move To X")
    FIELD(float, MoveToY, "Move To Y")
    /// With 0, the popup is not created, and the button opens nothing.
    FIELD(bool, AddPopup, "Add Popup", true)
};

} // namespace pagemoor
