#pragma once

#include "engine/scene/Action.h"

namespace engine {

/// Runs an action for whose end somebody waits, as a game does for its piece. It runs among the timers of the
/// node, so it goes on when the node's actions are stopped.
inline Ptr<Action> runToEnd(Node& node, Ptr<Action> action) {
    Scheduler::shared().add(node, Task::Stage::Timer, action);
    return action;
}

} // namespace engine
