#pragma once

#include "utility/OptBoundary.h"

namespace kiv::math::edges {

/// Removes points that lie on the straight line between their neighbours.
std::vector<BasePoint> reducePointsInLine(const std::vector<BasePoint>& points);

/// Removes points from closed lines. The removed points are no more than `tolerance` away from the new lines.
/// New lines cross each other only if the old lines did.
std::vector<std::vector<BasePoint>> simplify(const std::vector<std::vector<BasePoint>>& lines, int tolerance);

/// Returns whether the lines from `a` to `b` and from `c` to `d` have a common point. Returns false for
/// parallel lines.
bool doSegmentIntersect(BasePoint a, BasePoint b, BasePoint c, BasePoint d);

} // namespace kiv::math::edges
