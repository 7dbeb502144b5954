#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A variable that actions can set and compare. If "Is Persistent" is 0, the variable is empty each time the
/// book opens.
class DTOVariable : public DTO {
    RECORD(DTOVariable, DTO, "Variable")
    FIELD(bool, IsPersistent, "Is Persistent")
};

} // namespace pagemoor
