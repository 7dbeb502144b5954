#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shakes the item around its position.
class DTOActionSpringEffect : public DTOAction {
    RECORD(DTOActionSpringEffect, DTOAction, "Action Spring Effect")
    FIELD(float, Frequency, "Frequency", 4) ///< oscillations per second
    FIELD(float, Damping, "Damping", 0.5f)  ///< the fraction of its amplitude that each swing loses
    FIELD(float, ShakeRadiusOnTouch, "Shake Radius On Touch")
    FIELD(bool, LockX, "Lock X")
    FIELD(bool, LockY, "Lock Y")
    NEEDS("Shake Radius On Touch")
};

} // namespace pagemoor
