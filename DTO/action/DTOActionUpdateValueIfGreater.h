#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionUpdateValueIfGreater : public DTOAction {
    RECORD(DTOActionUpdateValueIfGreater, DTOAction, "Update Value If Greater")
    FIELD(std::string, PMScoreId, "PMScore Item Id")
    FIELD(std::string, Variable, "Variable")
    FIELD(std::string, VariableToCompare, "Variable To Compare")
    FIELD(std::string, ActionToRun, "Action To Run")
};

} // namespace pagemoor
