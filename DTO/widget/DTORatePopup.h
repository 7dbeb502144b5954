#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Shows a parental gate before the reader can rate the app.
class DTORatePopup : public DTOPageItem {
    RECORD(DTORatePopup, DTOPageItem, "Rate Popup")
    ID_OF(DTOPageItem, ParentGateId, "Parent Gate Id")
};

} // namespace pagemoor
