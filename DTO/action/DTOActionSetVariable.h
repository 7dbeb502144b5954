#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Sets a variable of the book.
class DTOActionSetVariable : public DTOAction {
    RECORD(DTOActionSetVariable, DTOAction, "Action Set Variable")
    FIELD(std::string, Variable, "Variable")
    FIELD(std::string, Value, "Value")
    FIELD(std::string, BsVarId, "Vuruzuzor Variable") ///< without effect
    FIELD(bool, UseBSvar, "Use Vuruzuzor Variable")   ///< without effect
};

} // namespace pagemoor
