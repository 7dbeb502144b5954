/*
 * Stops particles. A value in "Duration" does not change how the action stops them.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStopParticles : public DTOAction {
    RECORD(DTOActionStopParticles, DTOAction, "Stop Particles")
    FIELD(float, Duration, "Duration") ///< without effect
};

} // namespace pagemoor
