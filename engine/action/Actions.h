#pragma once

#include "engine/scene/Action.h"

#include <vector>

/// All kinds of actions.
namespace engine {

class Animation;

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
