#pragma once

#include "DTO/physics/DTOPhysicsBody.h"

namespace pagemoor {

class DTOHero : public DTOPhysicsBody {
    RECORD(DTOHero, DTOPhysicsBody, "Hero")
    FIELD(std::string, Direction, "Hero Direction", "Right")
};

} // namespace pagemoor
