#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOPMPopupContainer : public DTOPageItem {
    RECORD(DTOPMPopupContainer, DTOPageItem, "PM Popup Container")
    LIST(DTOPMPopupDelegate, PopupDelegate, "PM Popup Delegate")
};

} // namespace pagemoor
