#pragma once

#include "DTO/action/DTOActionDoNothing.h"
#include "DTO/action/DTOActionForLanguage.h"
#include "DTO/action/DTOActionOnCollides.h"
#include "DTO/action/DTOActionPauseAllActions.h"
#include "DTO/action/DTOActionRandomRunOtherAction.h"
#include "DTO/action/DTOActionResumeAllActions.h"
#include "DTO/action/DTOActionSoundEffect.h"
#include "DTO/action/DTOActionStopAllActions.h"
#include "DTO/action/DTOActionTriggerWithPosition.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/book/Page.h"

/// Actions that start, select or stop other actions.
namespace pagemoor {

/// An action without an effect. Books use its sound, its delay and its next actions.
struct ActionDoNothing : ActionOf<DTOActionDoNothing> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override { return engine::delay(0); }
};

struct ActionSoundEffect : ActionOf<DTOActionSoundEffect> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override { return engine::delay(0); }
};

// --- Actions that select other actions

/// Starts the actions for the reader's language, and the actions without a language.
struct ActionForLanguage : ActionCall<DTOActionForLanguage> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Starts one of several actions at random. No action is selected again before all others have run.
struct ActionRandomRunOtherAction : ActionCall<DTOActionRandomRunOtherAction> {
    ActionRandomRunOtherAction(PageItem& owner, const Ptr<DTOActionRandomRunOtherAction>& record);
    void callback(PageItem& target) override;
};

/// Starts one action if the item is near a point, and another action if it is not.
struct ActionTriggerWithPosition : ActionCall<DTOActionTriggerWithPosition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    bool repeatsEffectDuringCollision() const override { return !latestRun.hasStartedOtherAction; }
};

/// Starts another action if the item has just collided with a certain other item.
struct ActionOnCollides : ActionCall<DTOActionOnCollides> {
    ActionOnCollides(PageItem& owner, const Ptr<DTOActionOnCollides>& record);
    bool startsOnCurrentCollision() const override;
    /// Checks the collision immediately. When `callback` is called later, the item may already have collided
    /// with another item.
    Ptr<engine::Action> getBaseAction() override {
        return startsOnCurrentCollision() ? ActionCall::getBaseAction() : engine::delay(0);
    }
    void callback(PageItem&) override { runActionById(getRecord().getOnCollidesActionId()); }
    bool mayRunAgainDuringCollision() const override;
    void onCollisionContinues(bool mayBeBounce) override;
};

// --- Actions that affect all other actions

/// Pauses the other items of the page. The target and the items inside it continue.
struct ActionPauseAllActions : ActionCall<DTOActionPauseAllActions> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

struct ActionResumeAllActions : ActionCall<DTOActionResumeAllActions> {
    using ActionCall::ActionCall;
    /// A paused item cannot run actions, so the target is resumed before this action starts.
    Ptr<engine::Action> getBaseAction() override {
        if (auto* item = getTarget())
            for (auto* paused : getAllPageItems({item})) paused->resume();
        return ActionCall::getBaseAction();
    }
    void callback(PageItem& target) override;
};

/// Stops all movements and other running actions of the item and of the items inside it.
struct ActionStopAllActions : ActionCall<DTOActionStopAllActions> {
    using ActionCall::ActionCall;
    /// If this action has no delay, it stops the other actions immediately. If it waited until the next
    /// frame, it would also stop the actions that start at the same time as this action.
    Ptr<engine::Action> combineWithSoundAndTiming(Ptr<engine::Action> baseAction) override;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
