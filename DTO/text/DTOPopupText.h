#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOPopupText : public DTOPageItem {
    RECORD(DTOPopupText, DTOPageItem, "Popup Text")
    FIELD(float, VisibleRange, "Visible Range Text", 100)
    OWNED(DTOText, Text, "Text")
};

} // namespace pagemoor
