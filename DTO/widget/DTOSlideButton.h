#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOSlideButton : public DTOBaseButton {
    RECORD(DTOSlideButton, DTOBaseButton, "Slide Button")
    FIELD(bool, ReopenWindow, "Reopen Window")
};

} // namespace pagemoor
