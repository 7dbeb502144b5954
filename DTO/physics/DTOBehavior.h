#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The base class of the bodies that items can have in the physics world.
class DTOBehavior : public DTO {
    RECORD(DTOBehavior, DTO, "Behavior")

public:
    /// Returns the name that authoring tools show for this class.
    virtual const char* getTypeDescription() const { return ""; }
};

} // namespace pagemoor
