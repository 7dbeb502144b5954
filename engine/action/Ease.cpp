#include "engine/action/Actions.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// --- Easing functions. They return how much of a change is completed at the fraction `t` of its duration.
// All of them are slow at the beginning.

float power(float t, float rate) { return std::pow(t, rate); }
float exponential(float t, float) { return t == 0 ? 0 : std::exp2(10 * (t - 1)); }
float sine(float t, float) { return 1 - std::cos(t * pi / 2); }
float elastic(float t, float) {
    constexpr float period = 0.3f;
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}
float back(float t, float) {
    constexpr float swing = 1.70158f;
    return t * t * ((swing + 1) * t - swing);
}
float bounce(float t, float) {
    // The curve consists of four parabolas. It is calculated backwards in time, with `u` = 1 - `t`. Each
    // parabola ends at `u` = `until`. Its minimum is `lowest`, at `u` = `middle`.
    struct Hop {
        float until, middle, lowest;
    };
    constexpr float unit = 1 / 2.75f;
    constexpr Hop hops[] = {{unit, 0, 0},
                            {2 * unit, 1.5f * unit, 0.75f},
                            {2.5f * unit, 2.25f * unit, 0.9375f},
                            {2, 2.625f * unit, 0.984375f}};
    float u = 1 - t;
    const Hop* hop = hops;
    while (u >= hop->until) ++hop;
    return 1 - (7.5625f * (u - hop->middle) * (u - hop->middle) + hop->lowest);
}

using Curve = float (*)(float t, float rate);
constexpr Curve curves[] = {power, exponential, sine, elastic, bounce, back};

/// Returns how much of a change is completed at the fraction `t` of its duration. `Ease` contains three kinds
/// for each curve: `In` uses the curve unchanged, `Out` reverses it, and `InOut` combines half of each.
float applyEasing(Ease kind, float rate, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    Curve curve = curves[int(kind) / 3];
    auto in = [&](float part) { return curve(part, rate); };
    auto out = [&](float part) { return 1 - in(1 - part); };
    switch (int(kind) % 3) {
    case 0: return in(t);
    case 1: return out(t);
    default: return t < 0.5f ? in(2 * t) / 2 : 0.5f + out(2 * t - 1) / 2;
    }
}

class EasedAction final : public Action {
public:
    EasedAction(Ptr<Action> action, Ease kind, float rate)
        : inner(std::move(action)), kind(kind), rate(rate > 0 ? rate : 1) {}

    Ptr<Action> copy() const override { return make<EasedAction>(inner->copy(), kind, rate); }
    float getDuration() const override { return inner->getDuration(); }
    void seek(Node& node, float progress) override { inner->seek(node, applyEasing(kind, rate, progress)); }

protected:
    void begin(Node& node) override {
        elapsed = 0;
        inner->start(node);
    }
    float advance(Node& node, float dt) override {
        float duration = inner->getDuration();
        // An infinite action has no end at which it could slow down, so its speed stays constant.
        if (std::isinf(duration)) return inner->step(node, dt);
        elapsed += dt;
        if (elapsed + timeTolerance < duration) {
            seek(node, elapsed / duration);
            return notFinishedResult;
        }
        inner->step(node, infiniteDuration);
        return std::clamp(elapsed - duration, 0.0f, dt);
    }

private:
    Ptr<Action> inner;
    Ease kind;
    float rate, elapsed = 0;
};

} // namespace

Ptr<Action> ease(Ptr<Action> action, Ease kind, float rate) {
    return make<EasedAction>(std::move(action), kind, rate);
}

} // namespace engine
