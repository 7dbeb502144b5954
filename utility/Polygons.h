#pragma once

#include "utility/OptBoundary.h"

namespace kiv::math::edges {

/// Whether all corners turn the same way; three or fewer always do.
bool isConvex(const std::vector<BasePoint>& points);
/// Whether they go around counter-clockwise.
bool isCCW(const std::vector<BasePoint>& points);
/// The tightest line around all points: counter-clockwise from the one furthest to the left, which also ends
/// it.
std::vector<BasePoint> convexHull(std::vector<BasePoint> points);

} // namespace kiv::math::edges
