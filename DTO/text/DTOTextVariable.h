#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// Shows the value of a variable.
class DTOTextVariable : public DTOText {
    RECORD(DTOTextVariable, DTOText, "Text Variable")
    FIELD(std::string, Variable, "Variable")
};

} // namespace pagemoor
