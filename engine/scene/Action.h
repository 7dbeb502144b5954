#pragma once

#include "engine/scene/Scheduler.h"

namespace engine {

/// A change of a node over time (see engine/action/Actions.h). `Node::runAction` starts it. An action runs on
/// one node at a time, so several nodes need copies.
class Action : public Task {
public:
    /// Returns a new action of the same kind with the same values. The copy is not running.
    virtual Ptr<Action> copy() const = 0;
    /// Returns the duration in seconds, or infinity if the action never ends.
    virtual float getDuration() const = 0;
    bool isDone() const { return done && !isWaitingForFirstStep(); }

    // --- Called by the scheduler, and by actions that contain other actions
    /// Stores the current state of the node as the start of the change.
    void start(Node& node) final {
        done = false;
        begin(node);
    }
    float step(Node& node, float dt) final {
        float left = advance(node, dt);
        done = left >= 0;
        return left;
    }
    /// Sets the node to the state at the fraction `progress` of the duration, without ending the action.
    /// Easing functions also pass values below 0 and above 1. Must not be called for actions without a
    /// duration.
    virtual void seek(Node& node, float progress) = 0;

protected:
    virtual void begin(Node& node) = 0;
    /// Advances the action by `dt` seconds. Returns the unused part of `dt` if the action has ended,
    /// otherwise `notFinishedResult`.
    virtual float advance(Node& node, float dt) = 0;

private:
    bool done = false;
};

} // namespace engine
