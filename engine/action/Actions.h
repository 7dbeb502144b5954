#pragma once

#include "engine/scene/Action.h"

#include <vector>

/// The functions that create actions. `Node::runAction` starts an action.
namespace engine {

class Animation;

// --- Actions with a duration. If the duration is 0, they reach their target in the first step. If several
// actions set the position of a node (`moveTo`, `bezierTo`), only the newest of them has an effect. Actions
// that add an offset to the position (`moveBy`, `jumpBy`) always have an effect. The same applies to scale,
// rotation, colour and opacity.
Ptr<Action> moveTo(float duration, Point end);
Ptr<Action> moveBy(float duration, Point offset);
Ptr<Action> jumpBy(float duration, Point offset, float height, unsigned jumps = 1);
Ptr<Action> bezierTo(float duration, Point control1, Point control2, Point end);
/// All three points are relative to the position at the start.
Ptr<Action> bezierBy(float duration, Point control1, Point control2, Point end);
/// Moves a node from one offset to the next, and finally back to its original position. All offsets are
/// relative to the original position. The node must already be at the first offset.
Ptr<Action> moveThroughOffsets(float duration, std::vector<Point> offsets);
Ptr<Action> scaleTo(float duration, float x, float y);
Ptr<Action> scaleBy(float duration, float x, float y);
/// Rotates clockwise or anticlockwise, whichever is shorter.
Ptr<Action> rotateTo(float duration, float degrees);
Ptr<Action> rotateBy(float duration, float degrees);
Ptr<Action> fadeTo(float duration, std::uint8_t opacity);
Ptr<Action> fadeIn(float duration);
Ptr<Action> fadeOut(float duration);
Ptr<Action> tintTo(float duration, Color3 color);
Ptr<Action> tintBy(float duration, int red, int green, int blue);
/// Changes the colour of the node back to `Node::getOriginalColor`.
Ptr<Action> tintToOriginalColor(float duration);
/// Shows the images of an animation on a sprite, and repeats them as often as the animation specifies. An
/// animation without images ends immediately and changes nothing.
Ptr<Action> animate(Ptr<Animation> animation);
Ptr<Action> delay(float duration);

// --- Actions without a duration
Ptr<Action> placeAt(Point p);
Ptr<Action> flipX(bool flipped);
Ptr<Action> createCallAction(std::function<void()> callback);
/// Calls `callback`, unless a newer action has begun to set this `property` of the node. If this action has
/// not set the property before, it takes control of the property from all other actions.
Ptr<Action> callIfControlsProperty(NodeProperty property, std::function<void()> callback);
/// Calls `callback` with the node on which the action runs.
Ptr<Action> callWithNode(std::function<void(Node&)> callback);

// --- Actions that contain other actions
/// Runs actions one after the other. An action without a duration runs in the step in which the previous
/// action ends.
Ptr<Action> sequence(std::vector<Ptr<Action>> actions);
/// Runs actions at the same time. The returned action ends when the longest of them ends.
Ptr<Action> runTogether(std::vector<Ptr<Action>> actions);
/// Repeats an action. An action without a duration is repeated at most 1,000 times, all in a single step.
Ptr<Action> repeat(Ptr<Action> action, unsigned times);
/// Repeats an action without end. An action without a duration is repeated once in every frame.
Ptr<Action> repeatForever(Ptr<Action> action);

/// Runs another action at a different speed. The speed can be changed at any time. At speed 0 the action is
/// paused.
class SpeedAction final : public Action {
public:
    SpeedAction(Ptr<Action> action, float speed) : inner(std::move(action)), speed(speed) {}
    float getSpeed() const { return speed; }
    void setSpeed(float s) {
        if (speed <= 0 && s > 0) reclaimNodeProperties();
        speed = s;
    }

    Ptr<Action> copy() const override { return make<SpeedAction>(inner->copy(), speed); }
    float getDuration() const override { return inner->getDuration(); }
    void seek(Node& node, float progress) override { inner->seek(node, progress); }

protected:
    void begin(Node& node) override { inner->start(node); }
    float advance(Node& node, float dt) override;

private:
    Ptr<Action> inner;
    float speed;
};

/// How the speed of an action changes. The action is slow at the beginning (`In`), at the end (`Out`), or at
/// both (`InOut`). The elastic and back kinds move beyond the start or the target.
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
/// Applies a speed curve to an action. `rate` is only used for `In`, `Out` and `InOut`. At rate 1 the speed
/// is constant. At a higher rate, the difference between the slow and the fast part is greater.
Ptr<Action> ease(Ptr<Action> action, Ease kind, float rate = 2);

} // namespace engine
