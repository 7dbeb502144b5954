#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Rotates the item.
class DTOActionRotate : public DTOAction {
    RECORD(DTOActionRotate, DTOAction, "Rotate")
    FIELD(float, Duration, "Duration", 1)
    FIELD(float, Angle, "Angle", 30)
    /// Whether "Angle" is added to the current rotation. Otherwise it is the new rotation. The item then
    /// turns in the shorter direction: with the "Angle" 270, it turns to the left by 90 degrees.
    FIELD(bool, FunctionBy, "Function Work as By")
};

} // namespace pagemoor
