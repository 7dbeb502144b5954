#pragma once

#include "DTO/motion/DTOPaint.h"

namespace pagemoor {

/// Lets the reader draw lines between dots.
class DTOConnectDots : public DTOPaint {
    RECORD(DTOConnectDots, DTOPaint, "Connect Dots")
    FIELD(Color4, WrongPaintColor, "Wrong Paint Color", 255, 10, 10, 255)
    LIST(DTODot, DotList, "Dots List")
    ACTION_ID(ActionOnFinishGame, "Action On Finish Game Id")
    ACTION_ID(ActionOnDotConnected, "Action On Dot Connected")
    ACTION_ID(ActionOnConnectionIsWrong, "Action On Connection Is Wrong")
    FIELD(bool, Sequential, "Sequential")
    /// The condition for a line between two dots. 0: the line must be straight, 1: it must be inside the
    /// shape of the item, 2: all lines are allowed.
    FIELD(int, ConditionToConnect, "Condition To Connect")
    /// How far a line may leave the shape if "Condition To Connect" is 1.
    FIELD(float, Tolerance, "Tolerance", 10)
};

} // namespace pagemoor
