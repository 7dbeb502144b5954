#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compares a variable with several values, and runs the action of the equal value. "Variable Values" and
/// "Variable Actions" must have the same order.
class DTOActionVariableEqualTo : public DTOAction {
    RECORD(DTOActionVariableEqualTo, DTOAction, "Variable Equal To Action")
    FIELD(std::string, Variable, "Variable")
    FIELD(Strings, Values, "Variable Values")
    ACTION_IDS(ActionsIds, "Variable Actions")
    FIELD(std::string, BsVariable, "Vuruzuzor Variable") ///< without effect
    FIELD(bool, UseBSvar, "Use Vuruzuzor Variable")      ///< without effect
    NEEDS("Variable Actions")
};

} // namespace pagemoor
