#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOBehavior : public DTO {
    RECORD(DTOBehavior, DTO, "Behavior")

public:
    /// What page designers call the kind.
    virtual const char* getTypeDescription() const { return ""; }
};

} // namespace pagemoor
