#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionVariableNotEqualTo : public DTOAction {
    RECORD(DTOActionVariableNotEqualTo, DTOAction, "Variable Not Equal To Action")
    FIELD(std::string, Variable, "Variable")
    FIELD(std::string, Value, "Variable Value")
    ID_OF(DTOAction, ActionId, "Variable Action")
    FIELD(std::string, BsVariable, "Vuruzuzor Variable")
    FIELD(bool, UseBSvar, "Use Vuruzuzor Variable")
};

} // namespace pagemoor
