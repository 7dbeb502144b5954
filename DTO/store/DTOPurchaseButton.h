#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOPurchaseButton : public DTOBaseButton {
    RECORD(DTOPurchaseButton, DTOBaseButton, "Purchase Button")

protected:
    /// Copies all fields of the button `other`, including its id.
    void copyFieldsFrom(const DTOPurchaseButton& other);
};

} // namespace pagemoor
