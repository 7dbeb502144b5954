#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOAnimateButton : public DTOBaseButton {
    RECORD(DTOAnimateButton, DTOBaseButton, "")
    FIELD(std::string, Function, "Function")
};

} // namespace pagemoor
