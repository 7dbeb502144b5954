#pragma once

#include "DTO/store/DTOPurchaseButton.h"

namespace pagemoor {

class DTOUrlPurchaseButton : public DTOPurchaseButton {
    RECORD(DTOUrlPurchaseButton, DTOPurchaseButton, "Url Purchase Button")
    FIELD(std::string, Url, "Url")
};

} // namespace pagemoor
