#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A group of buttons with popups. Only one of the popups is open at a time.
class DTOPMPopupContainer : public DTOPageItem {
    RECORD(DTOPMPopupContainer, DTOPageItem, "PM Popup Container")
    LIST(DTOPMPopupDelegate, PopupDelegate, "PM Popup Delegate")
};

} // namespace pagemoor
