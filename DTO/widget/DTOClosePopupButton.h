#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOClosePopupButton : public DTOBaseButton {
    RECORD(DTOClosePopupButton, DTOBaseButton, "Close Popup Button")
};

} // namespace pagemoor
