#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTORatePopup : public DTOPageItem {
    RECORD(DTORatePopup, DTOPageItem, "Rate Popup")
    ID_OF(DTOPageItem, ParentGateId, "Parent Gate Id")
};

} // namespace pagemoor
