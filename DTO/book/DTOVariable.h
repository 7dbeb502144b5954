#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A value that actions set and ask for. Unless persistent, it is forgotten when the book is opened.
class DTOVariable : public DTO {
    RECORD(DTOVariable, DTO, "Variable")
    FIELD(bool, IsPersistent, "Is Persistent")
};

} // namespace pagemoor
