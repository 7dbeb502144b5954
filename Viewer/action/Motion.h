#pragma once

#include "DTO/action/DTOActionApplyImpulse.h"
#include "DTO/action/DTOActionBezier.h"
#include "DTO/action/DTOActionChangeDepth.h"
#include "DTO/action/DTOActionMoveBy.h"
#include "DTO/action/DTOActionMoveFromTouchableArea.h"
#include "DTO/action/DTOActionMoveTo.h"
#include "DTO/action/DTOActionRotate.h"
#include "DTO/action/DTOActionRotateByGravity.h"
#include "DTO/action/DTOActionScale.h"
#include "DTO/action/DTOActionSetPhysics.h"
#include "DTO/action/DTOActionSpringEffect.h"
#include "DTO/action/DTOActionTranslateScroll.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/scroll/PMScrollContainer.h"

/// Actions that move, turn, scale and scroll items, stack them anew, and push their bodies.
namespace pagemoor {

struct ActionMoveBy : ActionOf<DTOActionMoveBy> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override {
        return engine::moveBy(dto().getDuration(), pointOf(dto().getMoveByX(), dto().getMoveByY()));
    }
};

struct ActionMoveTo : ActionOf<DTOActionMoveTo> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override {
        return engine::moveTo(dto().getDuration(), placeFor(pointOf(dto().getMoveToX(), dto().getMoveToY())));
    }
};

/// Moves the item to where a finger last touched another one.
struct ActionMoveFromTouchableArea : ActionOf<DTOActionMoveFromTouchableArea> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
};

struct ActionBezier : ActionOf<DTOActionBezier> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
};

struct ActionRotate : ActionOf<DTOActionRotate> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override {
        auto turn = dto().getFunctionBy() ? engine::rotateBy : engine::rotateTo;
        return turn(dto().getDuration(), dto().getAngle());
    }
};

/// GIVEN: the same small turn, however the device is held.
struct RotateByGravity : ActionOnLook<DTOActionRotateByGravity> {
    using ActionOnLook::ActionOnLook;
    Ptr<engine::Action> getBaseAction() override { return engine::rotateTo(1, 8); }
};

struct ActionScale : ActionOf<DTOActionScale> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
};

/// Shakes the item in a direction of chance, ever less.
struct ActionSpringEffect : ActionOf<DTOActionSpringEffect> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;

private:
    /// Of length 1.
    Point drawDirection() const;
};

/// Scrolls by one view.
struct ActionTranslateScroll : ActionCall<DTOActionTranslateScroll, PMScrollContainer> {
    ActionTranslateScroll(PageItem& owner, const Ptr<DTOActionTranslateScroll>& dto);
    void callback(PMScrollContainer& target) override {
        target.translateScroll(ETranslationDirection(dto().getDirection()));
    }
};

/// Stacks the item anew among its siblings.
struct ActionChangeDepth : ActionCall<DTOActionChangeDepth> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// A push. Wind and conveyor belts go on pushing what touches them, but not out of a hand.
struct ActionApplyImpulse : ActionCall<DTOActionApplyImpulse> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    bool worksInCollision() const override;
};

/// Lets the item and all in it fall, or holds them.
struct ActionSetPhysics : ActionCall<DTOActionSetPhysics> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
