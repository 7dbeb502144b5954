#pragma once

#include "utility/Geometry.h"

namespace pagemoor {

/// The smallest and the largest value of a coordinate.
struct Limits {
    static constexpr float noLimitValue = 10000;

    float low = noLimitValue, high = noLimitValue;

    /// Returns the nearest value within the limits. If `low` is above `high`, returns `high`.
    float clamp(float value) const {
        if (low != noLimitValue) value = std::max(value, low);
        if (high != noLimitValue) value = std::min(value, high);
        return value;
    }
    float getRange() const { return high - low; }
};

/// The limits of both coordinates. They can be read from every record that has the keys "Low X Limit", "High
/// X Limit", "Low Y Limit" and "High Y Limit".
struct PlaneLimits {
    Limits x, y;

    PlaneLimits() = default;
    template <class Description>
    explicit PlaneLimits(const Description& record)
        : x{record.getLowXLimit(), record.getHighXLimit()}, y{record.getLowYLimit(), record.getHighYLimit()} {
    }

    kiv::math::Point clamp(kiv::math::Point p) const { return {x.clamp(p.x), y.clamp(p.y)}; }
    kiv::math::Size getRange() const { return {x.getRange(), y.getRange()}; }
};

} // namespace pagemoor
