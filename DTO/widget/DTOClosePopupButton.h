#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOClosePopupButton : public DTOBaseButton {
    RECORD(DTOClosePopupButton, DTOBaseButton, "Close Popup Button")
};

} // namespace pagemoor
