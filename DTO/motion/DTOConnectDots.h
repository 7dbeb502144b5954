#pragma once

#include "DTO/motion/DTOPaint.h"

namespace pagemoor {

/// Draws lines between dots.
class DTOConnectDots : public DTOPaint {
    RECORD(DTOConnectDots, DTOPaint, "Connect Dots")
    FIELD(Color4, WrongPaintColor, "Wrong Paint Color", 255, 10, 10, 255)
    LIST(DTODot, DotList, "Dots List")
    ACTION_ID(ActionOnFinishGame, "Action On Finish Game Id")
    ACTION_ID(ActionOnDotConnected, "Action On Dot Connected")
    ACTION_ID(ActionOnConnectionIsWrong, "Action On Connection Is Wrong")
    FIELD(bool, Sequential, "Sequential")
    FIELD(int, ConditionToConnect, "Condition To Connect") ///< 0 straight, 1 in the shape, 2 any way
    FIELD(float, Tolerance, "Tolerance", 10)
};

} // namespace pagemoor
