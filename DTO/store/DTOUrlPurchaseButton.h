#pragma once

#include "DTO/store/DTOPurchaseButton.h"

namespace pagemoor {

/// A button for the web page on which a title (a book of the store) is sold. An "Action Purchase" of the
/// button opens the page.
class DTOUrlPurchaseButton : public DTOPurchaseButton {
    RECORD(DTOUrlPurchaseButton, DTOPurchaseButton, "Url Purchase Button")
    FIELD(std::string, Url, "Url")

public:
    DTOUrlPurchaseButton() = default;
    /// Creates a button with the same id, images and other values as `other`. The "Url" must be set
    /// separately.
    explicit DTOUrlPurchaseButton(const DTOPurchaseButton& other) { copyFieldsFrom(other); }
};

} // namespace pagemoor
