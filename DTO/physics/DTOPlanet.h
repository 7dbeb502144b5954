#pragma once

#include "DTO/physics/DTOPhysicsBody.h"

namespace pagemoor {

class DTOPlanet : public DTOPhysicsBody {
    RECORD(DTOPlanet, DTOPhysicsBody, "Planet")
};

} // namespace pagemoor
