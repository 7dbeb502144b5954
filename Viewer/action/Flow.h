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

/// Actions that choose, start and stop others.
namespace pagemoor {

/// For its sound, its delay and what follows it.
struct ActionDoNothing : ActionOf<DTOActionDoNothing> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override { return engine::delay(0); }
};

struct ActionSoundEffect : ActionOf<DTOActionSoundEffect> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override { return engine::delay(0); }
};

// --- Choices

/// Runs what is meant for the reader's language, and what is meant for all.
struct ActionForLanguage : ActionCall<DTOActionForLanguage> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Runs one of several actions, none a second time before all had their turn.
struct ActionRandomRunOtherAction : ActionCall<DTOActionRandomRunOtherAction> {
    ActionRandomRunOtherAction(PageItem& owner, const Ptr<DTOActionRandomRunOtherAction>& dto);
    void callback(PageItem& target) override;
};

/// Runs one action when the item is near a point, and another when it is far.
struct ActionTriggerWithPosition : ActionCall<DTOActionTriggerWithPosition> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    bool worksInCollision() const override { return !last.hasStartedOther; }
};

/// Runs another action when the item, a solid one, was just hit by a certain other.
struct ActionOnCollides : ActionCall<DTOActionOnCollides> {
    ActionOnCollides(PageItem& owner, const Ptr<DTOActionOnCollides>& dto);
    bool isToRunOnCollide() const override;
    /// Another collision may come before the engine runs this.
    Ptr<engine::Action> getBaseAction() override {
        return isToRunOnCollide() ? ActionCall::getBaseAction() : engine::delay(0);
    }
    void callback(PageItem&) override { runOther(dto().getOnCollidesActionId()); }
    bool mayRunAgain() const override;
    void collisionGoesOn() override;
};

// --- All actions of others

struct ActionPauseAllActions : ActionCall<DTOActionPauseAllActions> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

struct ActionResumeAllActions : ActionCall<DTOActionResumeAllActions> {
    using ActionCall::ActionCall;
    /// The item may be paused with the others, and would wait for itself.
    Ptr<engine::Action> getBaseAction() override {
        if (auto* item = getTarget())
            for (auto* paused : getAllPageItems({item})) paused->resume();
        return ActionCall::getBaseAction();
    }
    void callback(PageItem& target) override;
};

/// Stops the item and all in it where they are.
struct ActionStopAllActions : ActionCall<DTOActionStopAllActions> {
    using ActionCall::ActionCall;
    /// Without a delay it stops them at once, so that all that starts together with it goes on.
    Ptr<engine::Action> wrap(Ptr<engine::Action> base) override;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
