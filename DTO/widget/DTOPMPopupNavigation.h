#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that leads to another window of a popup.
class DTOPMPopupNavigation : public DTOBaseButton {
    RECORD(DTOPMPopupNavigation, DTOBaseButton, "Popup Navigation")
    FIELD(int, Index, "Index", 1)
};

} // namespace pagemoor
