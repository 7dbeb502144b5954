#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOVariable : public DTO {
    RECORD(DTOVariable, DTO, "Variable")
    FIELD(bool, IsPersistent, "Is Persistent")
};

} // namespace pagemoor
