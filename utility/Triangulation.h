#pragma once

#include "utility/OptBoundary.h"

#include <array>

namespace kiv::math::edges {

using Triangle = std::array<BasePoint, 3>;

/// Divides the area inside an outline into triangles, without the area of the holes. Narrow triangles are
/// avoided as far as possible. The corners of each triangle are in counter-clockwise order.
///
/// An outline may touch itself. If it crosses itself, or is larger than 16000 points, the result is empty. A
/// hole that crosses another line is ignored.
std::vector<Triangle> triangulate(const std::vector<BasePoint>& outline,
                                  const std::vector<std::vector<BasePoint>>& holes = {});

} // namespace kiv::math::edges
