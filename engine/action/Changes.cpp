#include "engine/action/Actions.h"
#include "engine/action/TimedAction.h"

#include <cmath>

namespace engine {

namespace {

AspectValue toAmount(Point p) { return {p.x, p.y}; }
AspectValue amountOf(Color3 c) { return {float(c.r), float(c.g), float(c.b)}; }
std::uint8_t toByte(float value) { return std::uint8_t(std::clamp(value, 0.0f, 255.0f) + 0.5f); }

// The aspect is a template parameter, so it is evaluated by the compiler. This saves time when thousands of
// actions are running.

template <Aspect aspect>
AspectValue read(const Node& node) {
    switch (aspect) {
    case Aspect::Place: return toAmount(node.getPosition());
    case Aspect::Scale: return {node.getScaleX(), node.getScaleY()};
    case Aspect::Angle: return {node.getRotation()};
    case Aspect::Color: return amountOf(node.getColor());
    case Aspect::Opacity: return {float(node.getOpacity())};
    case Aspect::Picture: break;
    }
    return {};
}

template <Aspect aspect>
void write(Node& node, AspectValue value) {
    switch (aspect) {
    case Aspect::Place: return node.setPosition({value.a, value.b});
    case Aspect::Scale: node.setScaleX(value.a); return node.setScaleY(value.b);
    case Aspect::Angle: return node.setRotation(value.a);
    case Aspect::Color: return node.setColor({toByte(value.a), toByte(value.b), toByte(value.c)});
    case Aspect::Opacity: return node.setOpacity(toByte(value.a));
    case Aspect::Picture: break;
    }
}

// --- Paths of a value that changes. `at` returns how much the value has changed after a fraction of the
// duration. If a path contains absolute values, `seenFrom` converts them to differences from the start value.

struct Line {
    AspectValue end;

    Line seenFrom(AspectValue p) const { return {end - p}; }
    AspectValue at(float progress) const { return end * progress; }
};

struct Jumps {
    AspectValue end;
    float height;
    unsigned count;

    AspectValue at(float progress) const {
        float whole, jump = std::modf(progress * float(count), &whole);
        return {end.a * progress, end.b * progress + height * 4 * jump * (1 - jump)};
    }
};

struct Curve {
    AspectValue control1, control2, end;

    Curve seenFrom(AspectValue p) const { return {control1 - p, control2 - p, end - p}; }
    AspectValue at(float t) const {
        float rest = 1 - t;
        return control1 * (3 * t * rest * rest) + control2 * (3 * t * t * rest) + end * (t * t * t);
    }
};

/// A path from one offset to the next, and finally back to 0. At the beginning, the node is already at the
/// first offset.
struct OffsetPath {
    std::vector<Point> turns;
    AspectValue end{};

    AspectValue at(float progress) const {
        const float legs = float(turns.size() - 1), gone = std::clamp(progress * legs, 0.0f, legs);
        const auto leg = std::min(std::size_t(gone), turns.size() - 2);
        const Point p = turns[leg] + (turns[leg + 1] - turns[leg]) * (gone - float(leg));
        return {p.x, p.y};
    }
};

/// A rotation, clockwise or anticlockwise, whichever is shorter.
struct ShortestRotation {
    AspectValue end;

    Line seenFrom(AspectValue angle) const { return {{std::remainder(end.a - angle.a, 360.0f)}}; }
};

/// A change from 0 to `end`. The old value of the node is replaced by 0 at the beginning. `at` therefore
/// subtracts the old value, which is stored in `before`.
struct PathFromZero {
    AspectValue end, before{};

    PathFromZero seenFrom(AspectValue p) const { return {end, p}; }
    AspectValue at(float progress) const { return end * progress - before; }
};

// --- Actions that change an aspect of a node

/// Changes an aspect of a node, for example its position, to an absolute value. If several actions set the
/// same aspect, only the action that began last has an effect. The older actions continue without an effect
/// until their duration has passed.
template <Aspect aspect, class Way>
struct To {
    Way way;
    decltype(way.seenFrom({})) relativePath{};
    AspectValue from{}, initialRelativeChanges{};

    void begin(Node& node) {
        from = read<aspect>(node) - getTemporaryOffset(node);
        relativePath = way.seenFrom(from);
        initialRelativeChanges = node.accumulatedChangeOf(aspect);
    }
    void applyProgress(Node& node, float progress) {
        if (!Scheduler::shared().claimAspect(node, aspect)) return;
        const AspectValue now = node.accumulatedChangeOf(aspect);
        // Equal values are not subtracted, because they may be infinite, and infinity minus infinity is
        // undefined.
        const AspectValue meanwhile =
            now == initialRelativeChanges ? AspectValue() : now - initialRelativeChanges;
        write<aspect>(node, (progress == 1 ? way.end : from + relativePath.at(progress)) + meanwhile +
                                getTemporaryOffset(node));
    }
    AspectValue getTemporaryOffset(const Node& node) const {
        return aspect == Aspect::Place ? Scheduler::getTemporaryPositionOffset(node) : AspectValue();
    }
};

/// Changes an aspect of a node, for example its position, by a relative value. A finger, physics or another
/// action can change the same aspect at the same time, because all changes are added up.
template <Aspect aspect, class Way>
struct By {
    Way way;
    AspectValue from{}, lastValue{}, linearChange{};

    void begin(Node& node) {
        from = lastValue = read<aspect>(node);
        from += AspectValue() - way.at(0);
        // Full rotations are removed from large angles. Otherwise a node that rotates for hours would lose
        // precision.
        if (aspect == Aspect::Angle) from.a = std::fmod(from.a, 360.0f * 100);
        linearChange = {};
    }
    void applyProgress(Node& node, float progress) {
        from += read<aspect>(node) - lastValue;
        const AspectValue now = progress == 1 ? way.end : way.at(progress), straight = way.end * progress;
        write<aspect>(node, from + now);
        lastValue = read<aspect>(node);
        node.accumulatedChangeOf(aspect) += straight - linearChange;
        linearChange = straight;
        if (aspect == Aspect::Place) Scheduler::shared().setTemporaryPositionOffset(now - straight);
    }
};

struct ScaleBy {
    float x, y;
    By<Aspect::Scale, Line> by{};

    void begin(Node& node) {
        by.way.end = {node.getScaleX() * (x - 1), node.getScaleY() * (y - 1)};
        by.begin(node);
    }
    void applyProgress(Node& node, float progress) { by.applyProgress(node, progress); }
};

struct TintToOriginalColor {
    To<Aspect::Color, Line> to{};

    void begin(Node& node) {
        to.way.end = amountOf(node.getOriginalColor());
        to.begin(node);
    }
    void applyProgress(Node& node, float progress) { to.applyProgress(node, progress); }
};

struct Wait {
    void begin(Node&) {}
    void applyProgress(Node&, float) {}
};

} // namespace

template <Aspect aspect, class Way>
static Ptr<Action> to(float duration, Way way) {
    return createTimedAction(duration, To<aspect, Way>{way});
}
template <Aspect aspect, class Way>
static Ptr<Action> by(float duration, Way way) {
    return createTimedAction(duration, By<aspect, Way>{std::move(way)});
}

Ptr<Action> moveTo(float duration, Point end) { return to<Aspect::Place>(duration, Line{toAmount(end)}); }
Ptr<Action> moveBy(float duration, Point way) { return by<Aspect::Place>(duration, Line{toAmount(way)}); }
Ptr<Action> jumpBy(float duration, Point way, float height, unsigned jumps) {
    return by<Aspect::Place>(duration, Jumps{toAmount(way), height, jumps});
}
Ptr<Action> bezierTo(float duration, Point control1, Point control2, Point end) {
    return to<Aspect::Place>(duration, Curve{toAmount(control1), toAmount(control2), toAmount(end)});
}
Ptr<Action> bezierBy(float duration, Point control1, Point control2, Point end) {
    return by<Aspect::Place>(duration, Curve{toAmount(control1), toAmount(control2), toAmount(end)});
}
Ptr<Action> moveThroughOffsets(float duration, std::vector<Point> turns) {
    return turns.empty() ? delay(0)
                         : by<Aspect::Place>(duration, OffsetPath{(turns.push_back({}), std::move(turns))});
}
Ptr<Action> scaleTo(float duration, float x, float y) { return to<Aspect::Scale>(duration, Line{{x, y}}); }
Ptr<Action> scaleBy(float duration, float x, float y) { return createTimedAction(duration, ScaleBy{x, y}); }
Ptr<Action> rotateTo(float duration, float degrees) {
    return to<Aspect::Angle>(duration, ShortestRotation{{degrees}});
}
Ptr<Action> rotateBy(float duration, float degrees) { return by<Aspect::Angle>(duration, Line{{degrees}}); }
Ptr<Action> fadeTo(float duration, std::uint8_t opacity) {
    return to<Aspect::Opacity>(duration, Line{{float(opacity)}});
}
Ptr<Action> fadeIn(float duration) { return to<Aspect::Opacity>(duration, PathFromZero{{255}}); }
Ptr<Action> fadeOut(float duration) { return fadeTo(duration, 0); }
Ptr<Action> tintTo(float duration, Color3 c) { return to<Aspect::Color>(duration, Line{amountOf(c)}); }
Ptr<Action> tintToOriginalColor(float duration) { return createTimedAction(duration, TintToOriginalColor{}); }
Ptr<Action> tintBy(float duration, int red, int green, int blue) {
    return by<Aspect::Color>(duration, Line{{float(red), float(green), float(blue)}});
}
Ptr<Action> delay(float duration) { return createTimedAction(duration, Wait{}); }

Ptr<Action> placeAt(Point p) { return moveTo(0, p); }
Ptr<Action> show(bool visible) {
    return createInstantAction([visible](Node& node) { node.setVisible(visible); });
}
Ptr<Action> createCallAction(std::function<void()> callback) {
    return createInstantAction([callback = std::move(callback)](Node&) { callback(); });
}
Ptr<Action> callIfControlsAspect(Aspect aspect, std::function<void()> callback) {
    return createInstantAction([aspect, callback = std::move(callback)](Node& node) {
        if (Scheduler::shared().claimAspect(node, aspect)) callback();
    });
}
Ptr<Action> callWithNode(std::function<void(Node&)> callback) {
    return createInstantAction(std::move(callback));
}

} // namespace engine
