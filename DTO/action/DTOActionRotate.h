#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Turns the item by an angle, or to one.
class DTOActionRotate : public DTOAction {
    RECORD(DTOActionRotate, DTOAction, "Rotate")
    FIELD(float, Duration, "Duration", 1)
    FIELD(float, Angle, "Angle", 30)
    FIELD(bool, FunctionBy, "Function Work as By")
};

} // namespace pagemoor
