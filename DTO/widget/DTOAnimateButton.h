#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that shows the next or the previous animation. "Function" is "Next" or "Back".
class DTOAnimateButton : public DTOBaseButton {
    RECORD(DTOAnimateButton, DTOBaseButton, "")
    FIELD(std::string, Function, "Function")
};

} // namespace pagemoor
