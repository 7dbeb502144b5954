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

/// Actions that move, rotate, scale or scroll items, change their depth, or push their bodies.
namespace pagemoor {

struct ActionMoveBy : ActionOf<DTOActionMoveBy> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override {
        return engine::moveBy(getRecord().getDuration(),
                              makePoint(getRecord().getMoveByX(), getRecord().getMoveByY()));
    }
};

struct ActionMoveTo : ActionOf<DTOActionMoveTo> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override {
        return engine::moveTo(
            getRecord().getDuration(),
            convertActionPosition(makePoint(getRecord().getMoveToX(), getRecord().getMoveToY())));
    }
};

/// Moves the item to the point at which the reader last touched another item.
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
        auto turn = getRecord().getFunctionBy() ? engine::rotateBy : engine::rotateTo;
        return turn(getRecord().getDuration(), getRecord().getAngle());
    }
};

/// Rotates the item to 8 degrees, no matter how the device is held. Compatibility: existing books expect this
/// angle.
struct RotateByGravity : ActionOnDrawnNodes<DTOActionRotateByGravity> {
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override { return engine::rotateTo(1, 8); }
};

struct ActionScale : ActionOf<DTOActionScale> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
};

/// Shakes the item in a random direction. Each swing is smaller than the one before.
struct ActionSpringEffect : ActionOf<DTOActionSpringEffect> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;

private:
    /// Returns a vector of length 1.
    Point getRandomDirection() const;
};

/// Scrolls the content of a scroll container by the size of the visible part.
struct ActionTranslateScroll : ActionCall<DTOActionTranslateScroll, PMScrollContainer> {
    ActionTranslateScroll(PageItem& owner, const Ptr<DTOActionTranslateScroll>& record);
    void callback(PMScrollContainer& target) override {
        target.translateScroll(ETranslationDirection(getRecord().getDirection()));
    }
};

/// Changes the depth of the item, which decides whether it is drawn in front of its siblings.
struct ActionChangeDepth : ActionCall<DTOActionChangeDepth> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Pushes the body of the item. If a collision has started the action, the push is repeated until the
/// collision ends. An item that the reader holds is not pushed again.
struct ActionApplyImpulse : ActionCall<DTOActionApplyImpulse> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
    bool repeatsEffectDuringCollision() const override;
};

/// Turns the physics of the item and of all items inside it on or off.
struct ActionSetPhysics : ActionCall<DTOActionSetPhysics> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
