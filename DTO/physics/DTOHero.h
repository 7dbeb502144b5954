#pragma once

#include "DTO/physics/DTOPhysicsBody.h"

namespace pagemoor {

/// The body of the figure that the reader moves in a chasing game.
class DTOHero : public DTOPhysicsBody {
    RECORD(DTOHero, DTOPhysicsBody, "Hero")
    /// The direction in which the figure in the image looks: "Right" or "Left". The figure turns around after
    /// a throw, but not while "Drag" moves it.
    FIELD(std::string, Direction, "Hero Direction", "Right")
};

} // namespace pagemoor
