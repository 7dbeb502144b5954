#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Applies an impulse to the body of the item, so that the item moves and rotates.
class DTOActionApplyImpulse : public DTOAction {
    RECORD(DTOActionApplyImpulse, DTOAction, "Apply Impulse")
    FIELD(float, ImpulseX, "Impulse X")
    FIELD(float, ImpulseY, "Impulse Y")
    /// Positive values rotate the item anticlockwise.
    FIELD(float, AngularImpulse, "Angular Impulse")
};

} // namespace pagemoor
