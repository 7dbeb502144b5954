#include "engine/action/Over.h"

#include <cmath>

namespace engine {

namespace {

float between(float from, float to, float part) { return part == 1 ? to : from + (to - from) * part; }
std::uint8_t toByte(float value) { return std::uint8_t(std::clamp(value, 0.0f, 255.0f) + 0.5f); }

// --- Ways from one point to another

struct Line {
    Point end;

    Line seenFrom(Point p) const { return {end - p}; }
    Point at(float part) const { return end * part; }
};

struct Jumps {
    Point end;
    float height;
    unsigned count;

    Jumps seenFrom(Point p) const { return {end - p, height, count}; }
    Point at(float part) const {
        float whole, jump = std::modf(part * float(count), &whole);
        return {end.x * part, end.y * part + height * 4 * jump * (1 - jump)};
    }
};

struct Curve {
    Point control1, control2, end;

    Curve seenFrom(Point p) const { return {control1 - p, control2 - p, end - p}; }
    Point at(float t) const {
        float rest = 1 - t;
        return control1 * (3 * t * rest * rest) + control2 * (3 * t * t * rest) + end * (t * t * t);
    }
};

template <class Way>
struct To {
    Way way, rest = way;
    Point from{};

    void begin(Node& node) {
        from = node.getPosition();
        rest = way.seenFrom(from);
    }
    void at(Node& node, float part) { node.setPosition(part == 1 ? way.end : from + rest.at(part)); }
};

/// Leaves room for others, a finger or a second action, that move the node at the same time.
template <class Way>
struct By {
    Way way;
    Point from{}, last{};

    void begin(Node& node) { from = last = node.getPosition(); }
    void at(Node& node, float part) {
        from += node.getPosition() - last;
        node.setPosition(last = from + (part == 1 ? way.end : way.at(part)));
    }
};

// --- Looks

struct ScaleTo {
    float x, y, fromX = 1, fromY = 1;

    void begin(Node& node) {
        fromX = node.getScaleX();
        fromY = node.getScaleY();
    }
    void at(Node& node, float part) {
        node.setScaleX(between(fromX, x, part));
        node.setScaleY(between(fromY, y, part));
    }
};

struct ScaleBy {
    float x, y;
    ScaleTo to{};

    void begin(Node& node) {
        to = {node.getScaleX() * x, node.getScaleY() * y};
        to.begin(node);
    }
    void at(Node& node, float part) { to.at(node, part); }
};

struct RotateTo {
    float degrees, from = 0, way = 0;

    void begin(Node& node) {
        from = node.getRotation();
        way = std::remainder(degrees - from, 360.0f);
    }
    void at(Node& node, float part) { node.setRotation(part == 1 ? degrees : from + way * part); }
};

struct RotateBy {
    float degrees, from = 0;

    // What turns for hours must not lose its fractions to the whole turns behind it.
    void begin(Node& node) { from = std::fmod(node.getRotation(), 360.0f * 100); }
    void at(Node& node, float part) { node.setRotation(from + degrees * part); }
};

struct Fade {
    float opacity, from = 0;
    bool fromNothing = false;

    void begin(Node& node) {
        if (!fromNothing) from = node.getOpacity();
    }
    void at(Node& node, float part) { node.setOpacity(toByte(between(from, opacity, part))); }
};

struct Tint {
    float r, g, b;
    bool by = false;
    Color3 from{};

    void begin(Node& node) { from = node.getColor(); }
    void at(Node& node, float part) {
        auto mix = [&](std::uint8_t old, float to) { return toByte(between(old, by ? old + to : to, part)); };
        node.setColor({mix(from.r, r), mix(from.g, g), mix(from.b, b)});
    }
};

struct Wait {
    void begin(Node&) {}
    void at(Node&, float) {}
};

} // namespace

Ptr<Action> moveTo(float duration, Point end) { return over(duration, To<Line>{{end}}); }
Ptr<Action> moveBy(float duration, Point way) { return over(duration, By<Line>{{way}}); }
Ptr<Action> jumpTo(float duration, Point end, float height, unsigned jumps) {
    return over(duration, To<Jumps>{{end, height, jumps}});
}
Ptr<Action> jumpBy(float duration, Point way, float height, unsigned jumps) {
    return over(duration, By<Jumps>{{way, height, jumps}});
}
Ptr<Action> bezierTo(float duration, Point control1, Point control2, Point end) {
    return over(duration, To<Curve>{{control1, control2, end}});
}
Ptr<Action> bezierBy(float duration, Point control1, Point control2, Point end) {
    return over(duration, By<Curve>{{control1, control2, end}});
}
Ptr<Action> scaleTo(float duration, float x, float y) { return over(duration, ScaleTo{x, y}); }
Ptr<Action> scaleBy(float duration, float x, float y) { return over(duration, ScaleBy{x, y}); }
Ptr<Action> rotateTo(float duration, float degrees) { return over(duration, RotateTo{degrees}); }
Ptr<Action> rotateBy(float duration, float degrees) { return over(duration, RotateBy{degrees}); }
Ptr<Action> fadeTo(float duration, std::uint8_t opacity) { return over(duration, Fade{float(opacity)}); }
Ptr<Action> fadeIn(float duration) { return over(duration, Fade{255, 0, true}); }
Ptr<Action> fadeOut(float duration) { return fadeTo(duration, 0); }
Ptr<Action> tintTo(float duration, Color3 c) {
    return over(duration, Tint{float(c.r), float(c.g), float(c.b)});
}
Ptr<Action> tintBy(float duration, int red, int green, int blue) {
    return over(duration, Tint{float(red), float(green), float(blue), true});
}
Ptr<Action> delay(float duration) { return over(duration, Wait{}); }

Ptr<Action> place(Point p) {
    return atOnce([p](Node& node) { node.setPosition(p); });
}
Ptr<Action> show(bool visible) {
    return atOnce([visible](Node& node) { node.setVisible(visible); });
}
Ptr<Action> call(std::function<void()> callback) {
    return atOnce([callback = std::move(callback)](Node&) { callback(); });
}
Ptr<Action> callWithNode(std::function<void(Node&)> callback) { return atOnce(std::move(callback)); }

} // namespace engine
