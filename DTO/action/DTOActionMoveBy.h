#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves the item by a distance.
class DTOActionMoveBy : public DTOAction {
    RECORD(DTOActionMoveBy, DTOAction, "Move By")
    FIELD(float, Duration, "Move By Duration")
    FIELD(int, MoveByX, "Move By X")
    FIELD(int, MoveByY, "Move By Y")
    FIELD(int, MaxX, "Max X", 32000)  ///< without effect
    FIELD(int, MaxY, "Max Y", 32000)  ///< without effect
    FIELD(int, MinX, "Min X", -32000) ///< without effect
    FIELD(int, MinY, "Min Y", -32000) ///< without effect
    FIELD(float, Speed, "Speed", -1)  ///< without effect
};

} // namespace pagemoor
