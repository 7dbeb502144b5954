#pragma once

#include "utility/Geometry.h"

namespace pagemoor {

/// Returns by how many radians a finger has rotated clockwise around a centre. The two positions of the
/// finger are relative to the centre. Returns 0 if one of them is the centre.
inline float getRotationBetween(kiv::math::Point from, kiv::math::Point to) {
    return std::atan2(from.y * to.x - from.x * to.y, from.x * to.x + from.y * to.y);
}

} // namespace pagemoor
