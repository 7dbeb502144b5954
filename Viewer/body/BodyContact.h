#pragma once

#include "Viewer/item/Action.h"

namespace pagemoor {

/// The contact of two bodies, from their first touch until they separate. Each action of the collision runs
/// once for a contact. An action with a duration can run again after its end, if the bodies still touch.
class BodyContact {
public:
    explicit BodyContact(PageItem& other) : other(&other) {}

    bool isWith(const PageItem& item) const { return other == &item; }
    /// Must be called in each physics step in which the bodies touch. `newRepeats` says how often the actions
    /// of a lasting contact are repeated in this step.
    void continueContact(unsigned step, int newRepeats) {
        lastStep = step;
        repeatsInStep = newRepeats;
    }
    /// Returns whether the contact has ended. Some steps without a touch are ignored, because even resting
    /// bodies lose contact for a moment.
    bool hasEnded(unsigned step) const { return !other || step - lastStep > 6; }

    /// Runs an action of the collision by calling `run`, which returns whether the action has started. If the
    /// action has not started because its item is busy, the next physics step tries again.
    template <class Run>
    void runContactAction(const Ptr<Action>& action, Run run) {
        // The action must count as older than a touch that began after the contact. Otherwise the reader
        // could not drag an item out of a position in which the contact holds it, for example a key out of
        // its lock.
        const auto since = engine::Scheduler::shared().overrideCauseFrame(causeFrame);
        const bool hadTurn = std::ranges::find(completedActions, action.get(), &WeakPtr<Action>::get) !=
                             completedActions.end();
        for (int i = 0; hadTurn && i < repeatsInStep; ++i) action->onCollisionContinues();
        if ((!hadTurn || action->mayRunAgainInCollision()) && run() && !hadTurn)
            completedActions.emplace_back(action);
    }

private:
    WeakPtr<PageItem> other;
    const unsigned causeFrame = engine::Scheduler::shared().getCauseFrame();
    unsigned lastStep = 0;
    int repeatsInStep = 0;
    std::vector<WeakPtr<Action>> completedActions;
};

} // namespace pagemoor
