#pragma once

#include "Viewer/item/Action.h"

namespace pagemoor {

/// The contact of two bodies, from their first touch until they separate. If the action of the collision has
/// no duration, it starts once during a contact. An action with a duration starts again each time it has
/// ended.
class BodyContact {
public:
    /// `isBetweenSolidBodies` is false if one of the bodies is an area.
    BodyContact(PageItem& otherItem, bool isBetweenSolidBodies)
        : other(&otherItem), isBetweenSolidBodies(isBetweenSolidBodies) {}

    bool isWith(const PageItem& item) const { return other == &item; }
    /// Must be called in each physics step in which the bodies touch. `actionRepeatCount` is the number of
    /// pushes in this step. It depends on the frame rate, so that wind has the same strength on all devices.
    ///
    /// In the first steps of a contact between solid bodies, there is always one push, because the contact
    /// may be a bounce on a trampoline. A bounce takes the same number of steps at each frame rate.
    void updateContact(unsigned physicsStep, int actionRepeatCount) {
        constexpr int maxBounceSteps = 5;
        if (std::exchange(lastContactStep, physicsStep) != physicsStep) ++contactStepCount;
        mayBeBounce = isBetweenSolidBodies && contactStepCount <= maxBounceSteps;
        actionRepeatCountInStep = mayBeBounce ? 1 : actionRepeatCount;
    }
    /// Returns whether the contact has ended. Some steps without a touch are ignored, because even resting
    /// bodies lose contact for a moment.
    bool hasEnded(unsigned physicsStep) const { return !other || physicsStep - lastContactStep > 6; }

    /// Runs an action of the collision by calling `startFunction`, which returns whether the action has
    /// started. If the action has not started because its item is busy, the next physics step tries again.
    template <class StartFunction>
    void runContactAction(const Ptr<Action>& action, StartFunction startFunction) {
        // If a finger and an action both move an item, the newer one has priority. Give the action the start
        // time of the contact, so that a finger that came down during the contact is newer. Otherwise the
        // reader could not drag a key out of its lock, for example.
        const auto since = engine::Scheduler::shared().overrideNewTaskStartFrame(startFrameNumber);
        const bool wasStartedBefore =
            std::ranges::find(startedActions, action.get(), &WeakPtr<Action>::get) != startedActions.end();
        for (int i = 0; wasStartedBefore && i < actionRepeatCountInStep; ++i)
            action->onCollisionContinues(mayBeBounce);
        if ((!wasStartedBefore || action->mayRunAgainDuringCollision()) && startFunction() &&
            !wasStartedBefore)
            startedActions.emplace_back(action);
    }

private:
    WeakPtr<PageItem> other;
    const unsigned startFrameNumber = engine::Scheduler::shared().getNewTaskStartFrame();
    const bool isBetweenSolidBodies;
    bool mayBeBounce = false;
    unsigned lastContactStep = 0;
    int contactStepCount = 0, actionRepeatCountInStep = 0;
    std::vector<WeakPtr<Action>> startedActions;
};

} // namespace pagemoor
