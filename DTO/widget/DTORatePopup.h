#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTORatePopup : public DTOPageItem {
    RECORD(DTORatePopup, DTOPageItem, "Rate Popup")
    FIELD(std::string, ParentGateId, "Parent Gate Id")
};

} // namespace pagemoor
