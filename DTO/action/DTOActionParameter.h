#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A field of a form whose value is sent to the server.
class DTOActionParameter : public DTO {
    RECORD(DTOActionParameter, DTO, "Parameters")
    /// The index of the field in the form. "Check Boxes" are counted after all other fields.
    FIELD(int, Index, "Index")
    FIELD(std::string, Parameter, "Parameter") ///< without effect
    /// The kind of the field: "Text Box" or "Check Box".
    FIELD(std::string, FormItem, "Form Item", "Text Box")
    FIELD(bool, Required, "Required")                      ///< without effect
    FIELD(int, EqualToParameter, "Equal To Parameter", -1) ///< without effect
};

} // namespace pagemoor
