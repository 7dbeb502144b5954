#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Turns the physics of the item and of all items inside it on or off. Without physics, an item does not
/// fall.
class DTOActionSetPhysics : public DTOAction {
    RECORD(DTOActionSetPhysics, DTOAction, "Action Set Physics")
    FIELD(bool, PhysicsParam, "Is Physics On", true)
    FIELD(bool, ResetVelocity, "Reset Velocity")
};

} // namespace pagemoor
