#pragma once

#include "DTO/physics/DTOPhysicsBody.h"

namespace pagemoor {

/// A body that chases the hero of a game while the hero is near.
class DTOBoss : public DTOPhysicsBody {
    RECORD(DTOBoss, DTOPhysicsBody, "Boss")
    ID_OF(DTOPageItem, HeroId, "Hero Id")
    ID_OF(DTOAction, ActionWhenCollidesWithHero, "Action When Collides With Hero")
    FIELD(float, DeltaTimeToUpdateVelocity, "Delta Time To Update Velocity")
    FIELD(float, RadiusRegion, "Radius Region", 100)
    /// The direction in which the figure in the image looks: "Right" or "Left". Use an image that looks to
    /// the left. The program expects such an image as soon as the boss has waited at its start.
    FIELD(std::string, Direction, "Direction", "Right")
};

} // namespace pagemoor
