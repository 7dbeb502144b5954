#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Base of the bodies that items can have in the physics world.
class DTOBehavior : public DTO {
    RECORD(DTOBehavior, DTO, "Behavior")

public:
    /// What page designers call the kind.
    virtual const char* getTypeDescription() const { return ""; }
};

} // namespace pagemoor
