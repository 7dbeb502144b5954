#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Pushes and spins the body of the item.
class DTOActionApplyImpulse : public DTOAction {
    RECORD(DTOActionApplyImpulse, DTOAction, "Apply Impulse")
    FIELD(float, ImpulseX, "Impulse X")
    FIELD(float, ImpulseY, "Impulse Y")
    FIELD(float, AngularImpulse, "Angular Impulse")
    NEEDS("Impulse X", "Impulse Y", "Angular Impulse")
};

} // namespace pagemoor
