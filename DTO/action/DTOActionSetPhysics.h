#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the item fall, or holds it.
class DTOActionSetPhysics : public DTOAction {
    RECORD(DTOActionSetPhysics, DTOAction, "Action Set Physics")
    FIELD(bool, PhysicsParam, "Is Physics On", true)
    FIELD(bool, ResetVelocity, "Reset Velocity")
};

} // namespace pagemoor
