#pragma once

#include "utility/OptBoundary.h"

#include <array>

namespace kiv::math::edges {

using Triangle = std::array<BasePoint, 3>;

/// Cuts the area within an outline, without its holes, into triangles that are as little pointed as their
/// edges allow; their corners run counter-clockwise. An outline may touch itself. One that crosses itself, or
/// is wider than 16000 points, gives nothing; a hole that crosses a line is not cut out.
std::vector<Triangle> triangulate(const std::vector<BasePoint>& outline,
                                  const std::vector<std::vector<BasePoint>>& holes = {});

} // namespace kiv::math::edges
