#pragma once

#include "DTO/store/DTOPurchaseButton.h"

namespace pagemoor {

/// A button for an in-app purchase. The purchase is started by an "Action Purchase" of the button.
class DTOInAppPurchaseButton : public DTOPurchaseButton {
    RECORD(DTOInAppPurchaseButton, DTOPurchaseButton, "InApp Purchase Button")
    FIELD(std::string, AppleId, "Apple Id")

public:
    DTOInAppPurchaseButton() = default;
    /// Creates a button with the same id, images and other values as `other`. The "Apple Id" of the product
    /// must be set separately.
    explicit DTOInAppPurchaseButton(const DTOPurchaseButton& other) { copyFieldsFrom(other); }
};

} // namespace pagemoor
