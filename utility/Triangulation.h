#pragma once

#include "utility/OptBoundary.h"

#include <array>

namespace kiv::math::edges {

using Triangle = std::array<BasePoint, 3>;

/// Divides the area inside an outline into triangles. The areas of the holes are left out. Narrow triangles
/// are avoided as far as possible. The corners of each triangle are in counter-clockwise order.
///
/// An outline may touch itself. If the outline crosses itself, the result is empty. The result is also empty
/// if the whole area is wider or higher than 16000 units. A hole that crosses another line is ignored.
std::vector<Triangle> triangulate(const std::vector<BasePoint>& outline,
                                  const std::vector<std::vector<BasePoint>>& holes = {});

} // namespace kiv::math::edges
