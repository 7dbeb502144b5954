#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOPurchaseButton : public DTOBaseButton {
    RECORD(DTOPurchaseButton, DTOBaseButton, "Purchase Button")
};

} // namespace pagemoor
