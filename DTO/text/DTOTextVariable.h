#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// Shows the value of a variable.
/// Kept for books that have it: what it adds to its base is without effect.
class DTOTextVariable : public DTOText {
    RECORD(DTOTextVariable, DTOText, "Text Variable")
    FIELD(std::string, Variable, "Variable")
};

} // namespace pagemoor
