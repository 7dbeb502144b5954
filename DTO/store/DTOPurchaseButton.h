#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOPurchaseButton : public DTOBaseButton {
    RECORD(DTOPurchaseButton, DTOBaseButton, "Purchase Button")

protected:
    /// Copies all fields of another purchase button, including the ids.
    void copyFieldsFrom(const DTOPurchaseButton& look);
};

} // namespace pagemoor
