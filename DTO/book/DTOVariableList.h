#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOVariableList : public DTO {
    RECORD(DTOVariableList, DTO, "Variable List")
    LIST(DTOVariable, Variables, "Variable List")
};

} // namespace pagemoor
