#pragma once

#include "utility/Geometry.h"

namespace pagemoor {

/// How far something may go along one axis.
struct Limits {
    /// Stands for a side without a limit.
    static constexpr float none = 10000;

    float low = none, high = none;

    /// Where limits cross, the high one holds.
    float hold(float value) const {
        if (low != none) value = std::max(value, low);
        if (high != none) value = std::min(value, high);
        return value;
    }
    float getRange() const { return high - low; }
};

/// Along both. Descriptions of whatever is dragged name them alike.
struct PlaneLimits {
    Limits x, y;

    PlaneLimits() = default;
    template <class Description>
    explicit PlaneLimits(const Description& description)
        : x{description.getLowXLimit(), description.getHighXLimit()}, y{description.getLowYLimit(),
                                                                        description.getHighYLimit()} {}

    kiv::math::Point hold(kiv::math::Point p) const { return {x.hold(p.x), y.hold(p.y)}; }
    kiv::math::Size getRange() const { return {x.getRange(), y.getRange()}; }
};

} // namespace pagemoor
