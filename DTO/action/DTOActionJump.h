#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the item jump, and bounce until it lies still.
class DTOActionJump : public DTOAction {
    RECORD(DTOActionJump, DTOAction, "Jump")
    FIELD(float, Duration, "Duration", 0.5f)
    FIELD(float, Height, "Height", 50)
    FIELD(float, EndPointX, "End Point X")
    FIELD(float, EndPointY, "End Point Y")
    FIELD(float, DampingFactor, "Damping Factor", 1) ///< the share that each bounce loses; 0 never ends
    FIELD(bool, FunctionBy, "Function Work as By")
    FIELD(bool, UseRandomEndPoints, "Use Random End Points")
    FIELD(Points, RandomEndPoints, "Random End Points")
    FIELD(std::string, ShadowId, "Shadow Item Id") ///< without effect
    OWNED(DTOSprite, ShadowItem, "Shadow Item")
};

} // namespace pagemoor
