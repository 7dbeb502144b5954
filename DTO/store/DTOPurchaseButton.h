#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOPurchaseButton : public DTOBaseButton {
    RECORD(DTOPurchaseButton, DTOBaseButton, "Purchase Button")

protected:
    /// Everything that a purchase button has, with its ids.
    void takeOver(const DTOPurchaseButton& look);
};

} // namespace pagemoor
