#pragma once

#include "engine/scene/Scheduler.h"

#include <vector>

namespace engine {

class Animation;

/// A change of a node over time. `Node::runAction` starts it; it first steps in the next frame. An action
/// runs on one node at a time: for several nodes, hand out copies. Once it has ended it can still be asked
/// `isDone`.
class Action : public Task {
public:
    /// A fresh action of the same kind and values, not running.
    virtual Ptr<Action> copy() const = 0;
    /// Seconds from start to end; infinite for what never ends.
    virtual float getDuration() const = 0;
    bool isDone() const { return done && !isWaiting(); }

    // --- The scheduler drives an action with these, and an action its parts
    /// Takes the node's state as the beginning.
    void start(Node& node) final {
        done = false;
        begin(node);
    }
    float step(Node& node, float dt) final {
        float left = advance(node, dt);
        done = left >= 0;
        return left;
    }
    /// Goes to where `part` of the way is over, without ending. Eases go a little below 0 and above 1. Never
    /// asked of an action without duration.
    virtual void seek(Node& node, float part) = 0;

protected:
    virtual void begin(Node& node) = 0;
    /// As `step`.
    virtual float advance(Node& node, float dt) = 0;

private:
    bool done = false;
};

// --- Over time. Every one ends exactly on its target; a duration of 0 takes effect at the first step. Of
// several that bring the same thing of a node to a value the one that began last counts, and what changes it
// by some way adds to that.
Ptr<Action> moveTo(float duration, Point end);
Ptr<Action> moveBy(float duration, Point way);
Ptr<Action> jumpBy(float duration, Point way, float height, unsigned jumps = 1);
Ptr<Action> bezierTo(float duration, Point control1, Point control2, Point end);
/// All three points are ways from the beginning.
Ptr<Action> bezierBy(float duration, Point control1, Point control2, Point end);
/// To and fro between points that are seen from where the node belongs, and back there. It already is at the
/// first one.
Ptr<Action> swing(float duration, std::vector<Point> turns);
Ptr<Action> scaleTo(float duration, float x, float y);
Ptr<Action> scaleBy(float duration, float x, float y);
/// Turns the shorter way round.
Ptr<Action> rotateTo(float duration, float degrees);
Ptr<Action> rotateBy(float duration, float degrees);
Ptr<Action> fadeTo(float duration, std::uint8_t opacity);
Ptr<Action> fadeIn(float duration);
Ptr<Action> fadeOut(float duration);
Ptr<Action> tintTo(float duration, Color3 color);
Ptr<Action> tintBy(float duration, int red, int green, int blue);
/// To the colour that the node has by itself.
Ptr<Action> tintBack(float duration);
/// Shows the pictures of an animation on a sprite, as often as it has loops. Without pictures it takes no
/// time and changes nothing.
Ptr<Action> animate(Ptr<Animation> animation);
Ptr<Action> delay(float duration);

// --- At once
Ptr<Action> place(Point p);
Ptr<Action> show(bool visible);
Ptr<Action> flipX(bool flipped);
Ptr<Action> call(std::function<void()> callback);
/// Calls back unless a newer action has taken over what this one brought to a value.
Ptr<Action> callIfItCounts(Aspect aspect, std::function<void()> callback);
/// Told the node that the action runs on, which is not always the one that asked for it.
Ptr<Action> callWithNode(std::function<void(Node&)> callback);

// --- Of others
/// One after the other; what takes no time happens in the step in which the one before it ends.
Ptr<Action> sequence(std::vector<Ptr<Action>> actions);
/// Together; lasts as long as the longest.
Ptr<Action> spawn(std::vector<Ptr<Action>> actions);
/// What takes no time is repeated in one step, but at most 1,000 times.
Ptr<Action> repeat(Ptr<Action> action, unsigned times);
/// What takes no time is repeated once a frame.
Ptr<Action> repeatForever(Ptr<Action> action);

/// Runs an action faster, slower, or at 0 not at all; the speed may change while it runs.
class Speed final : public Action {
public:
    Speed(Ptr<Action> action, float speed) : inner(std::move(action)), speed(speed) {}
    float getSpeed() const { return speed; }
    void setSpeed(float s) {
        if (speed <= 0 && s > 0) beginAnew();
        speed = s;
    }

    Ptr<Action> copy() const override { return make<Speed>(inner->copy(), speed); }
    float getDuration() const override { return inner->getDuration(); }
    void seek(Node& node, float part) override { inner->seek(node, part); }

protected:
    void begin(Node& node) override { inner->start(node); }
    float advance(Node& node, float dt) override;

private:
    Ptr<Action> inner;
    float speed;
};

/// How an action spends its time: slow at the beginning (in), at the end (out), or both. Power kinds take a
/// rate; elastic, bounce and back leave the way between beginning and end.
enum class Ease {
    In,
    Out,
    InOut,
    ExponentialIn,
    ExponentialOut,
    ExponentialInOut,
    SineIn,
    SineOut,
    SineInOut,
    ElasticIn,
    ElasticOut,
    ElasticInOut,
    BounceIn,
    BounceOut,
    BounceInOut,
    BackIn,
    BackOut,
    BackInOut,
};
Ptr<Action> ease(Ptr<Action> action, Ease kind, float rate = 2);

} // namespace engine
