#pragma once

#include "DTO/physics/DTOPhysicsBody.h"

namespace pagemoor {

/// Another name for "Physics Body" in book files. Both have the same effect.
class DTOPlanet : public DTOPhysicsBody {
    RECORD(DTOPlanet, DTOPhysicsBody, "Planet")
};

} // namespace pagemoor
