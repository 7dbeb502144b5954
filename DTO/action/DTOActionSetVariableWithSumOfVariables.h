#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionSetVariableWithSumOfVariables : public DTOAction {
    RECORD(DTOActionSetVariableWithSumOfVariables, DTOAction, "Set Variable With Sum Of Variables")
    FIELD(std::string, Variable, "Variable")
    FIELD(Strings, VariablesToSum, "Variables To Sum")
};

} // namespace pagemoor
