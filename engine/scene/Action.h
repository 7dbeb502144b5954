#pragma once

#include "engine/scene/Scheduler.h"

namespace engine {

/// A change of a node over time (engine/action/Actions.h has them all). `Node::runAction` starts it; it first
/// steps in the next frame. An action runs on one node at a time: for several nodes, hand out copies. Once it
/// has ended it can still be asked `isDone`.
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

} // namespace engine
