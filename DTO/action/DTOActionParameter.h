#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The name of a form field that goes along with a request.
class DTOActionParameter : public DTO {
    RECORD(DTOActionParameter, DTO, "Parameters")
    FIELD(int, Index, "Index")
    FIELD(std::string, Parameter, "Parameter") ///< without effect
    FIELD(std::string, FormItem, "Form Item", "Text Box")
    FIELD(bool, Required, "Required")                      ///< without effect
    FIELD(int, EqualToParameter, "Equal To Parameter", -1) ///< without effect
};

} // namespace pagemoor
