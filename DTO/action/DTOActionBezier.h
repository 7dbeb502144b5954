#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves the item along a curve.
class DTOActionBezier : public DTOAction {
    RECORD(DTOActionBezier, DTOAction, "Action Bezier")
    FIELD(float, Duration, "Duration")
    FIELD(int, Point1X, "Point1 X")
    FIELD(int, Point2X, "Point2 X")
    FIELD(int, Point1Y, "Point1 Y")
    FIELD(int, Point2Y, "Point2 Y")
    FIELD(int, EndPointX, "End Point X")
    FIELD(int, EndPointY, "End Point Y")
    /// Whether the points are relative to the current position of the item.
    FIELD(bool, FunctionBy, "Function Work as By")
};

} // namespace pagemoor
