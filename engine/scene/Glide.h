#pragma once

#include "utility/Geometry.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

/// The motion of an object that a finger drags, and that slows down after the finger is lifted. `Vector` is a
/// `Point`, or a number for rotations and motions along a line.
///
/// Speeds are measured per frame of 1/60 s. The total distance does not depend on the frame rate.
template <class Way>
class Glide {
public:
    /// The speed is divided by `slowing` in every frame. The motion ends when the speed is below
    /// `standstill`.
    explicit Glide(float slowing = 1.05f, float standstill = 0.1f) : standstill(standstill) {
        setSlowing(slowing);
    }
    /// With the value 1 the motion never slows down.
    void setSlowing(float s) { slowing = std::max(s, 1.0f); }

    Way getSpeed() const { return speed; }
    void setSpeed(Way perFrame) { speed = perFrame; }
    void stop() { speed = {}; }
    bool isHeld() const { return held; }
    bool isMoving() const { return !held && lengthOf(speed) > standstill; }

    // --- Dragging
    void hold() {
        speed = sinceFrame = {};
        held = true;
    }
    void drag(Way way) {
        if (!held) hold();
        sinceFrame = sinceFrame + way;
    }
    /// Ends the drag. The object keeps the fraction `share` of the finger's speed.
    void letGo(float share = 1) {
        if (std::exchange(held, false)) speed = speed * share;
    }

    /// Must be called once in every frame. Returns the distance that the object moves without a finger.
    Way step(float dt) {
        float frames = dt * 60;
        if (!(frames > 0)) return {};
        if (held) speed = std::exchange(sinceFrame, {}) / frames;
        if (!isMoving()) return {};
        float left = std::pow(slowing, -frames);
        Way way = speed * (slowing > 1 ? (1 - left) / (1 - 1 / slowing) : frames);
        speed = speed * left;
        return way;
    }

private:
    static float lengthOf(float way) { return std::abs(way); }
    static float lengthOf(kiv::math::Point way) { return way.length(); }

    float slowing = 1, standstill;
    Way speed{}, sinceFrame{};
    bool held = false;
};

} // namespace engine
