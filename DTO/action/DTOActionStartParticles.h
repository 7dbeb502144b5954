/*
 * Starts particles. The action has its own "Duration" field, but this does not limit them.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStartParticles : public DTOAction {
    RECORD(DTOActionStartParticles, DTOAction, "Start Particles")
    FIELD(float, Duration, "Duration") ///< without effect
};

} // namespace pagemoor
