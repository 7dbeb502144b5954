#pragma once

#include "engine/Node.h"

#include <vector>

namespace engine {

class Animation;

/// A change of a node over time. `Node::runAction` starts it; it first steps in the next frame. An action
/// runs on one node at a time: for several nodes, hand out copies. Once it has ended it can still be asked
/// `isDone`.
class Action : public kiv::util::IPtr {
public:
    /// A fresh action of the same kind and values, not running.
    virtual Ptr<Action> copy() const = 0;
    /// Takes the node's state as the beginning. Called before the first step.
    virtual void start(Node& node) = 0;
    /// Goes on by `dt` seconds. Answers what was left of them when the action ended, so that the next of a
    /// sequence starts on time, and a negative number while it goes on.
    virtual float step(Node& node, float dt) = 0;
    virtual bool isDone() const = 0;
    /// Seconds from start to end; infinite for what never ends.
    virtual float getDuration() const = 0;
};

// --- Over time. Every one ends exactly on its target; a duration of 0 takes effect at the first step.
Ptr<Action> moveTo(float duration, Point end);
Ptr<Action> moveBy(float duration, Point way);
Ptr<Action> jumpTo(float duration, Point end, float height, unsigned jumps = 1);
Ptr<Action> jumpBy(float duration, Point way, float height, unsigned jumps = 1);
Ptr<Action> bezierTo(float duration, Point control1, Point control2, Point end);
/// All three points are ways from the beginning.
Ptr<Action> bezierBy(float duration, Point control1, Point control2, Point end);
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
/// Shows the pictures of an animation on a sprite. Without pictures it takes no time and changes nothing.
Ptr<Action> animate(Ptr<Animation> animation);
Ptr<Action> delay(float duration);

// --- At once
Ptr<Action> place(Point p);
Ptr<Action> show(bool visible);
Ptr<Action> flipX(bool flipped);
Ptr<Action> call(std::function<void()> callback);
/// Told the node that the action runs on, which is not always the one that asked for it.
Ptr<Action> callWithNode(std::function<void(Node&)> callback);

// --- Of others
/// One after the other; what takes no time happens in the step in which the one before it ends.
Ptr<Action> sequence(std::vector<Ptr<Action>> actions);
/// Together; lasts as long as the longest.
Ptr<Action> spawn(std::vector<Ptr<Action>> actions);
/// An action without duration is run `times` times in one step, but never for ever: it ends when no time
/// passes in it and nobody could see the difference.
Ptr<Action> repeat(Ptr<Action> action, unsigned times);
Ptr<Action> repeatForever(Ptr<Action> action);

/// Runs an action faster, slower, or at 0 not at all; the speed may change while it runs.
class Speed : public Action {
public:
    Speed(Ptr<Action> action, float speed) : inner(std::move(action)), speed(speed) {}
    float getSpeed() const { return speed; }
    void setSpeed(float s) { speed = s; }

    Ptr<Action> copy() const override;
    void start(Node& node) override;
    float step(Node& node, float dt) override;
    bool isDone() const override { return inner->isDone(); }
    float getDuration() const override { return inner->getDuration(); }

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
