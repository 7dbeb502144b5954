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
template <class Vector>
class InertialMotion {
public:
    /// The speed is divided by `slowdownFactor` in every frame. The motion ends when the speed is below
    /// `minSpeed`.
    explicit InertialMotion(float slowdownFactor = 1.05f, float minSpeed = 0.1f) : minSpeed(minSpeed) {
        setSlowdownFactor(slowdownFactor);
    }
    /// With the value 1 the motion never slows down.
    void setSlowdownFactor(float s) { slowdownFactor = std::max(s, 1.0f); }

    Vector getSpeed() const { return speed; }
    void setSpeed(Vector perFrame) { speed = perFrame; }
    void stop() { speed = {}; }
    bool isDragged() const { return dragged; }
    bool isMoving() const { return !dragged && magnitudeOf(speed) > minSpeed; }

    // --- Dragging
    void beginDrag() {
        speed = dragOffsetInFrame = {};
        dragged = true;
    }
    void moveWithFinger(Vector offset) {
        if (!dragged) beginDrag();
        dragOffsetInFrame = dragOffsetInFrame + offset;
    }
    /// Ends the drag. The object keeps the fraction `speedFraction` of the finger's speed.
    void endDrag(float speedFraction = 1) {
        if (std::exchange(dragged, false)) speed = speed * speedFraction;
    }

    /// Must be called once in every frame. Returns the distance that the object moves by itself in this
    /// frame. The distance is 0 while a finger drags the object.
    Vector step(float dt) {
        float frames = dt * 60;
        if (!(frames > 0)) return {};
        if (dragged) measureFingerSpeed(frames);
        if (!isMoving()) return {};
        float left = std::pow(slowdownFactor, -frames);
        Vector way = speed * (slowdownFactor > 1 ? (1 - left) / (1 - 1 / slowdownFactor) : frames);
        speed = speed * left;
        return way;
    }

private:
    /// Measures the speed of the finger. Many touch screens report a finger less often than the program draws
    /// frames. Therefore the speed is 0 only after three frames without a movement.
    void measureFingerSpeed(float frames) {
        if (speed == Vector{}) framesSinceMovement = 0;
        framesSinceMovement += frames;
        if (dragOffsetInFrame != Vector{})
            speed = std::exchange(dragOffsetInFrame, {}) / std::exchange(framesSinceMovement, 0);
        else if (framesSinceMovement > 2.75f) // less than three, because frames are not equally long
            speed = {};
    }
    static float magnitudeOf(float vector) { return std::abs(vector); }
    static float magnitudeOf(kiv::math::Point vector) { return vector.length(); }

    float slowdownFactor = 1, minSpeed;
    Vector speed{}, dragOffsetInFrame{};
    float framesSinceMovement = 0; ///< the time since the last movement of the finger, in frames of 1/60 s
    bool dragged = false;
};

} // namespace engine
