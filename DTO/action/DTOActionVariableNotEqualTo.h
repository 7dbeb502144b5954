#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionVariableNotEqualTo : public DTOAction {
    RECORD(DTOActionVariableNotEqualTo, DTOAction, "Variable Not Equal To Action")
    FIELD(std::string, Variable, "Variable")
    FIELD(std::string, Value, "Variable Value")
    ID_OF(DTOAction, ActionId, "Variable Action")
    FIELD(std::string, BsVariable, "Vuruzuzor Variable")
    FIELD(bool, UseBSvar, "Use Vuruzuzor Variable")
};

} // namespace pagemoor
