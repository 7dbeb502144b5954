#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

class DTOTextVariable : public DTOText {
    RECORD(DTOTextVariable, DTOText, "Text Variable")
    FIELD(std::string, Variable, "Variable")
};

} // namespace pagemoor
