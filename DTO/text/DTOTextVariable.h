#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// Compatibility: existing books contain this item, which should show the value of a variable. It behaves
/// like an ordinary text, and its own key has no effect.
class DTOTextVariable : public DTOText {
    RECORD(DTOTextVariable, DTOText, "Text Variable")
    FIELD(std::string, Variable, "Variable")
};

} // namespace pagemoor
