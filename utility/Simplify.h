#pragma once

#include "utility/OptBoundary.h"

namespace kiv::math::edges {

/// Leaves out the points in the middle of straight lines.
std::vector<BasePoint> reducePointsInLine(const std::vector<BasePoint>& points);

/// Closed lines with fewer points. What is left out lies within `tolerance` of the new lines, and they do not
/// cross where the old ones did not.
std::vector<std::vector<BasePoint>> simplify(const std::vector<std::vector<BasePoint>>& lines, int tolerance);

/// Whether two lines have a point in common. Parallel ones never do.
bool doSegmentIntersect(BasePoint a, BasePoint b, BasePoint c, BasePoint d);

} // namespace kiv::math::edges
