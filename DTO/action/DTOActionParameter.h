#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOActionParameter : public DTO {
    RECORD(DTOActionParameter, DTO, "Parameters")
    FIELD(int, Index, "Index")
    FIELD(std::string, Parameter, "Parameter")
    FIELD(std::string, FormItem, "Form Item", "Text Box")
    FIELD(bool, Required, "Required")
    FIELD(int, EqualToParameter, "Equal To Parameter", -1)
};

} // namespace pagemoor
