#pragma once

#include "utility/OptBoundary.h"

namespace kiv::math::edges {

/// Returns whether the polygon is convex, which means that all its corners turn in the same direction. The
/// result is always true for three or fewer points.
bool isConvex(const std::vector<BasePoint>& points);
/// Returns whether the points are in counter-clockwise order.
bool isCounterClockwise(const std::vector<BasePoint>& points);
/// Returns the squared distance from `p` to the infinite line through `a` and `b`. If `a` and `b` are equal,
/// returns the squared distance from `p` to `a`.
std::int64_t getSquaredDistanceToLine(BasePoint a, BasePoint b, BasePoint p);
/// Returns the edge pixels of all areas that are not fully transparent, including tiny areas. `pixels`
/// contains RGBA bytes, row by row from the top. If the image has no alpha channel, returns its four corner
/// pixels.
std::vector<BasePoint> addEdge(const std::uint8_t* pixels, int width, int height, bool hasAlpha);
/// Returns the convex hull of the points in counter-clockwise order. It begins and ends with the leftmost
/// point.
std::vector<BasePoint> convexHull(std::vector<BasePoint> points);

} // namespace kiv::math::edges
