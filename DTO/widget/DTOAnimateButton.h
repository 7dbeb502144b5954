#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOAnimateButton : public DTOBaseButton {
    RECORD(DTOAnimateButton, DTOBaseButton, "")
    FIELD(std::string, Function, "Function")
};

} // namespace pagemoor
