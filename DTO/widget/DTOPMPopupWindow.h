#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A window of a popup.
class DTOPMPopupWindow : public DTOPageItemContainer {
    RECORD(DTOPMPopupWindow, DTOPageItemContainer, "PM Popup Window")
    LIST(DTOPMPopupNavigation, PopupNavigations, "Popup Navigation")
    OWNED(DTOBaseButton, CancelButton, "PM Cancel Button")
    /// without effect
    FIELD(bool, LoggedRestriction, "Logged Restriction")
    /// Compatibility: existing books expect that these actions run twice when the popup opens. "Action On
    /// Popup Open" of the popup runs only once.
    IDS_OF(DTOAction, ActionsOnPopupOpen, "Actions On Popup Open")
};

} // namespace pagemoor
