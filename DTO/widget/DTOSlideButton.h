#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOSlideButton : public DTOBaseButton {
    RECORD(DTOSlideButton, DTOBaseButton, "Slide Button")
    FIELD(bool, ReopenWindow, "Reopen Window")
};

} // namespace pagemoor
