#pragma once

#include "utility/Geometry.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

/// What goes on when a finger lets it go, ever slower, until it stands. Its way is a `Point`, or a number for
/// what goes to and fro or turns.
///
/// Speeds are for a frame of 1/60 s. Longer frames make no difference to how far it goes.
template <class Way>
class Glide {
public:
    /// Every frame divides the speed by `slowing`; at `standstill` it ends.
    explicit Glide(float slowing = 1.05f, float standstill = 0.1f) : standstill(standstill) {
        setSlowing(slowing);
    }
    /// At 1 it never ends.
    void setSlowing(float s) { slowing = std::max(s, 1.0f); }

    Way getSpeed() const { return speed; }
    void setSpeed(Way perFrame) { speed = perFrame; }
    void stop() { speed = {}; }
    bool isHeld() const { return held; }
    bool isMoving() const { return !held && lengthOf(speed) > standstill; }

    // --- The finger
    void hold() {
        speed = sinceFrame = {};
        held = true;
    }
    void drag(Way way) {
        if (!held) hold();
        sinceFrame = sinceFrame + way;
    }
    /// Only a share of the finger's speed may stay.
    void letGo(float share = 1) {
        if (std::exchange(held, false)) speed = speed * share;
    }

    /// Once a frame. Answers how far it goes by itself.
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
