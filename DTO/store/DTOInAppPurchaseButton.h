#pragma once

#include "DTO/store/DTOPurchaseButton.h"

namespace pagemoor {

/// Buys a title through the device's store.
class DTOInAppPurchaseButton : public DTOPurchaseButton {
    RECORD(DTOInAppPurchaseButton, DTOPurchaseButton, "InApp Purchase Button")
    FIELD(std::string, AppleId, "Apple Id")

public:
    DTOInAppPurchaseButton() = default;
    /// With the look of a template, which names no product.
    explicit DTOInAppPurchaseButton(const DTOPurchaseButton& look) { takeOver(look); }
};

} // namespace pagemoor
