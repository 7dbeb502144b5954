#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compares a variable with each of the "Variable Values". If one of them is equal, runs the action at the
/// same position in "Variable Actions".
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
