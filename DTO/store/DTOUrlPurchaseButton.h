#pragma once

#include "DTO/store/DTOPurchaseButton.h"

namespace pagemoor {

/// Leads to the address where a title is sold.
class DTOUrlPurchaseButton : public DTOPurchaseButton {
    RECORD(DTOUrlPurchaseButton, DTOPurchaseButton, "Url Purchase Button")
    FIELD(std::string, Url, "Url")

public:
    DTOUrlPurchaseButton() = default;
    /// With the look of a template, which names no product.
    explicit DTOUrlPurchaseButton(const DTOPurchaseButton& look) { takeOver(look); }
};

} // namespace pagemoor
