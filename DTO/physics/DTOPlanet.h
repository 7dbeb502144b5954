#pragma once

#include "DTO/physics/DTOPhysicsBody.h"

namespace pagemoor {

/// An ordinary body under another name.
class DTOPlanet : public DTOPhysicsBody {
    RECORD(DTOPlanet, DTOPhysicsBody, "Planet")
};

} // namespace pagemoor
