#pragma once

#include "utility/OptBoundary.h"

namespace kiv::math::edges {

/// Whether all corners turn the same way; three or fewer always do.
bool isConvex(const std::vector<BasePoint>& points);
/// Whether they go around counter-clockwise.
bool isCCW(const std::vector<BasePoint>& points);
/// The squared distance from `p` to the endless line through `a` and `b`; to the point where both are one.
std::int64_t distPointLine2(BasePoint a, BasePoint b, BasePoint p);
/// The border of all that is not quite clear in a picture of RGBA bytes, specks included; without alpha the
/// corners of its frame.
std::vector<BasePoint> addEdge(const std::uint8_t* pixels, int width, int height, bool hasAlpha);
/// The tightest line around all points: counter-clockwise from the one furthest to the left, which also ends
/// it.
std::vector<BasePoint> convexHull(std::vector<BasePoint> points);

} // namespace kiv::math::edges
