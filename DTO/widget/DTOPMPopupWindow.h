#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOPMPopupWindow : public DTOPageItemContainer {
    RECORD(DTOPMPopupWindow, DTOPageItemContainer, "PM Popup Window")
    LIST(DTOPMPopupNavigation, PopupNavigations, "Popup Navigation")
    OWNED(DTOBaseButton, CancelButton, "PM Cancel Button")
    FIELD(bool, LoggedRestriction, "Logged Restriction")
    /// They run twice. "Action On Popup Open" of the popup runs once.
    IDS_OF(DTOAction, ActionsOnPopupOpen, "Actions On Popup Open")
};

} // namespace pagemoor
