#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionSetVariableWithSumOfVariables : public DTOAction {
    RECORD(DTOActionSetVariableWithSumOfVariables, DTOAction, "Set Variable With Sum Of Variables")
    FIELD(std::string, Variable, "Variable")
    FIELD(Strings, VariablesToSum, "Variables To Sum")
};

} // namespace pagemoor
