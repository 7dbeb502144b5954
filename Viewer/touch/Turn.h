#pragma once

#include "utility/Geometry.h"

namespace pagemoor {

/// How far a finger turned clockwise, in radians, when it went between two places that are seen from the
/// centre. At the centre itself it turns nothing.
inline float turnBetween(kiv::math::Point from, kiv::math::Point to) {
    return std::atan2(from.y * to.x - from.x * to.y, from.x * to.x + from.y * to.y);
}

} // namespace pagemoor
