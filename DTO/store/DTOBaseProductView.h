#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The base class of items that offer products. They show images, a price and a purchase button.
class DTOBaseProductView : public DTOPageItem {
    RECORD(DTOBaseProductView, DTOPageItem, "Base Product View")
    OWNED(DTOPMScrollContainer, ItemContainer, "Item Container")
    OWNED(DTOText, PriceText, "Price Text")
    OWNED(DTOPurchaseButton, PurchaseButton, "Purchase Button")
    /// Only a "Pack Products View" runs the next two actions.
    ID_OF(DTOAction, ActionBeforeLoad, "Action Before Load")
    ID_OF(DTOAction, ActionAfterLoad, "Action After Load")
};

} // namespace pagemoor
