#pragma once

#include "engine/scene/Action.h"

#include <algorithm>

namespace engine {

/// An action with a fixed duration. `Change` describes what the action does. Its function `begin(Node&)`
/// stores the initial state of the node. Its function `applyProgress(Node&, float progress)` sets the state
/// at a fraction of the duration, where 1 is the end.
template <class Change>
class TimedAction final : public Action {
public:
    TimedAction(float duration, Change change)
        : change(std::move(change)), duration(std::max(0.0f, duration)) {}

    Ptr<Action> copy() const override { return make<TimedAction>(duration, change); }
    float getDuration() const override { return duration; }
    void seek(Node& node, float progress) override { change.applyProgress(node, progress); }

protected:
    void begin(Node& node) override {
        elapsed = 0;
        change.begin(node);
    }
    float advance(Node& node, float dt) override {
        elapsed += dt;
        if (elapsed + timeTolerance < duration) {
            change.applyProgress(node, elapsed / duration);
            return notFinishedResult;
        }
        change.applyProgress(node, 1);
        return std::clamp(elapsed - duration, 0.0f, dt);
    }

private:
    Change change;
    float duration, elapsed = 0;
};

template <class Change>
Ptr<Action> createTimedAction(float duration, Change change) {
    return make<TimedAction<Change>>(duration, std::move(change));
}

/// Creates an action that calls a function once and then ends.
template <class Callback>
Ptr<Action> createInstantAction(Callback callback) {
    struct Once {
        Callback callback;
        void begin(Node&) {}
        void applyProgress(Node& node, float) { callback(node); }
    };
    return createTimedAction(0, Once{std::move(callback)});
}

} // namespace engine
