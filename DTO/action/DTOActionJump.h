#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Makes the item jump. After the jump, it can bounce several times, each time lower than before.
class DTOActionJump : public DTOAction {
    RECORD(DTOActionJump, DTOAction, "Jump")
    /// The time for the jump and all its bounces.
    FIELD(float, Duration, "Duration", 0.5f)
    FIELD(float, Height, "Height", 50)
    FIELD(float, EndPointX, "End Point X")
    FIELD(float, EndPointY, "End Point Y")
    /// The fraction of its height that each bounce loses. With 1 the item jumps once and does not bounce.
    /// With 0 it jumps forever.
    FIELD(float, DampingFactor, "Damping Factor", 1)
    /// Whether the end point is relative to the current position of the item. Otherwise, the end point is a
    /// position on the page. Without an end point, the item then jumps to the lower left corner of the page.
    FIELD(bool, FunctionBy, "Function Work as By")
    FIELD(bool, UseRandomEndPoints, "Use Random End Points")
    FIELD(Points, RandomEndPoints, "Random End Points")
    FIELD(std::string, ShadowId, "Shadow Item Id") ///< without effect
    OWNED(DTOSprite, ShadowItem, "Shadow Item")
};

} // namespace pagemoor
