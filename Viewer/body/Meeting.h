#pragma once

#include "Viewer/item/Action.h"

namespace pagemoor {

/// Two bodies touch, for as long as they do. Each action that this sets off has its turn once; one that takes
/// time has another when it is over. A push goes on, and a choice is asked until it has chosen something.
class Meeting {
public:
    explicit Meeting(PageItem& other) : other(&other) {}

    bool isWith(const PageItem& item) const { return other == &item; }
    /// They touch in this step of the world, which has room for so many pushes.
    void goOn(unsigned step, int pushesInStep) {
        lastStep = step;
        pushes = pushesInStep;
    }
    /// Resting bodies lose touch for a few steps now and then.
    bool isOver(unsigned step) const { return !other || step - lastStep > 6; }

    /// `run` answers whether the action ran. If its item was busy, it still has its turn.
    template <class Run>
    void giveTurn(const Ptr<Action>& action, Run run) {
        // As old as the meeting, or nobody could take a key out of its lock again.
        const auto since = engine::Scheduler::shared().goOnSince(began);
        const bool hadTurn = std::ranges::find(done, action.get(), &WeakPtr<Action>::get) != done.end();
        for (int i = 0; hadTurn && i < pushes; ++i) action->collisionGoesOn();
        if ((!hadTurn || action->mayRunAgain()) && run() && !hadTurn) done.emplace_back(action);
    }

private:
    WeakPtr<PageItem> other;
    const unsigned began = engine::Scheduler::shared().getCause();
    unsigned lastStep = 0;
    int pushes = 0;
    std::vector<WeakPtr<Action>> done;
};

} // namespace pagemoor
