#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that shows another window of the popup that contains it.
class DTOPMPopupNavigation : public DTOBaseButton {
    RECORD(DTOPMPopupNavigation, DTOBaseButton, "Popup Navigation")
    FIELD(int, Index, "Index", 1)
};

} // namespace pagemoor
