#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves the item to a point. The "Bleeding Offset X" of the item does not move this point.
class DTOActionMoveTo : public DTOAction {
    RECORD(DTOActionMoveTo, DTOAction, "Move To")
    FIELD(float, Duration, "Move To Duration")
    FIELD(int, MoveToX, "Move To X")
    FIELD(int, MoveToY, "Move To Y")
    FIELD(float, Speed, "Speed", -1)                         ///< without effect
    FIELD(bool, RotateAutomatically, "Rotate Automatically") ///< without effect
};

} // namespace pagemoor
