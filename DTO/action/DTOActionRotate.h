#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Rotates the item.
class DTOActionRotate : public DTOAction {
    RECORD(DTOActionRotate, DTOAction, "Rotate")
    FIELD(float, Duration, "Duration", 1)
    FIELD(float, Angle, "Angle", 30)
    /// Whether "Angle" is added to the current rotation. Otherwise it is the new rotation.
    FIELD(bool, FunctionBy, "Function Work as By")
};

} // namespace pagemoor
