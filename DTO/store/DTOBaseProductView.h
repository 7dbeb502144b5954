#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOBaseProductView : public DTOPageItem {
    RECORD(DTOBaseProductView, DTOPageItem, "Base Product View")
    OWNED(DTOPMScrollContainer, ItemContainer, "Item Container")
    OWNED(DTOText, PriceText, "Price Text")
    OWNED(DTOPurchaseButton, PurchaseButton, "Purchase Button")
    FIELD(std::string, ActionBeforeLoad, "Action Before Load")
    FIELD(std::string, ActionAfterLoad, "Action After Load")
};

} // namespace pagemoor
