/*
 * Builds the movements, scaling and shaking of items, and changes their depth and physics. The
 * `getBaseAction` methods compute their end values when the action is built, so positions and
 * random directions are fixed before it plays. The callbacks do their work at one moment, when the
 * engine reaches them. Positions must end up in the space of the item's parent, and changes that
 * concern the content of an item are repeated for the items inside it.
 */
#include "Viewer/action/Motion.h"

#include "Viewer/body/PhysicsBody.h"
#include "Viewer/item/Shape.h"
#include "Viewer/touch/SpringEffect.h"
#include "utility/Log.h"
#include "utility/Random.h"

namespace pagemoor {

Ptr<engine::Action> ActionBezier::getBaseAction() {
    const Point control1 = makePoint(getRecord().getPoint1X(), getRecord().getPoint1Y()),
                control2 = makePoint(getRecord().getPoint2X(), getRecord().getPoint2Y()),
                end = makePoint(getRecord().getEndPointX(), getRecord().getEndPointY());
    // With `getFunctionBy` the three points are offsets from where the item is, so they are used
    // as they stand. Otherwise they are positions, and all three need the conversion, or the curve
    // would bend towards the wrong places.
    return getRecord().getFunctionBy()
               ? engine::bezierBy(getRecord().getDuration(), control1, control2, end)
               : engine::bezierTo(getRecord().getDuration(), convertActionPosition(control1),
                                  convertActionPosition(control2), convertActionPosition(end));
}

Ptr<engine::Action> ActionMoveFromTouchableArea::getBaseAction() {
    Point end;
    if (auto* area = findItem(getRecord().getAreaId())) {
        if (!area->wasTouched())
            kiv::util::log::Log::WriteError(
                "\"Move From Touchable Area\" moves the item to a wrong position, because the reader has not "
                "touched the area yet. Start this action only after a touch on the area");
        // The touch is stored in the area's own space, but `moveTo` expects the space of the moved
        // item's parent. World space links the two, since area and item can have different
        // parents.
        end = area->convertToWorldSpace(area->getLastTouchLocation());
        if (auto* parent = getTarget() ? getTarget()->getParent() : nullptr)
            end = parent->convertToNodeSpace(end);
    }
    // The point is not finite if the parent is scaled to 0.
    return end.isFinite() ? engine::moveTo(getRecord().getDuration(), end)
                          : engine::delay(getRecord().getDuration());
}

Ptr<engine::Action> ActionScale::getBaseAction() {
    float both = getRecord().getScaleSize();
    // A common scale other than 1 overrides the separate ones: size 2 with X 3 and Y 4 gives 2 and
    // 2. Only size 1 lets X and Y count, so 1 with 0.5 and 3 gives 0.5 and 3.
    float x = both != 1 ? both : getRecord().getScaleSize_X(),
          y = both != 1 ? both : getRecord().getScaleSize_Y();
    // The bounding box gets its final scale before the visible scaling begins, so it does not grow
    // along with the picture. Items with another kind of shape skip this step.
    return engine::sequence({createCallWithTarget([x, y](PageItem& target) {
                                 auto* box = dynamic_cast<ShapeBoundingBox*>(target.getShape());
                                 if (!box) return;
                                 box->setShapeScale({x, y});
                                 // The larger scale counts, so that a coin can be collected while it turns
                                 // around.
                                 box->setAreaScale(std::max(std::abs(x), std::abs(y)));
                             }),
                             engine::scaleTo(getRecord().getDuration(), x, y),
                             createCallWithTarget(
                                 [](PageItem& target) {
                                     // Edges are adjusted only after the scaling has ended, when
                                     // the final size is reached. The items inside are included
                                     // because they are scaled along with their parent.
                                     target.adjustEdges();
                                     for (auto* item : getAllPageItems(target.getChildren()))
                                         item->adjustEdges();
                                 },
                                 engine::NodeProperty::Scale)});
}

Ptr<engine::Action> ActionSpringEffect::getBaseAction() {
    // The direction is drawn each time the action is built, so repeated runs can shake
    // differently.
    Point direction = getRandomDirection();
    return SpringEffect::createActionsInSequence({}, direction * getRecord().getShakeRadiusOnTouch(),
                                                 getRecord().getFrequency(), getRecord().getDamping());
}

Point ActionSpringEffect::getRandomDirection() const {
    const Point direction{kiv::util::Random::nextSignedFraction(), kiv::util::Random::nextSignedFraction()};
    // A locked axis leaves only two directions, chosen by the sign of the other value; a value of
    // 0 counts as negative. X is checked first, so with both locks set the item shakes vertically.
    if (getRecord().getLockX()) return {0, direction.y > 0 ? 1.0f : -1.0f};
    if (getRecord().getLockY()) return {direction.x > 0 ? 1.0f : -1.0f, 0};
    // Dividing by the length makes the shake radius independent of the draw: (0.3, 0.4) has length
    // 0.5 and becomes (0.6, 0.8). A draw of exactly (0, 0) is returned as it is, because it would
    // divide by zero.
    return direction == Point() ? direction : direction / direction.length();
}

ActionTranslateScroll::ActionTranslateScroll(PageItem& owner, const Ptr<DTOActionTranslateScroll>& record)
    : ActionCall(owner, record) {
    // This range check relies on `Left` having the lowest number and `Up` the highest.
    if (record->getDirection() < int(ETranslationDirection::Left) ||
        record->getDirection() > int(ETranslationDirection::Up))
        kiv::util::log::Log::WriteError(
            "Failed to initialize direction. \"Direction\" must be 1 (left), 2 (right), 3 (down) or 4 (up)");
}

void ActionChangeDepth::callback(PageItem& target) {
    // Do not use "Father Id" of the record to find the parent. If the item was copied, this id still refers
    // to the parent of the original item.
    if (auto* father = target.getParent()) target.setDepth(getRecord().getDepth(), *father);
}

void ActionApplyImpulse::callback(PageItem& target) {
    auto* body = PhysicsBody::findFor(target);
    if (!body) return;
    // Physics is turned on before the impulses, so that they act on a body that takes part in the
    // simulation. It stays on afterwards.
    if (!body->isPhysicsOn()) body->setIsPhysicsOn(true);
    body->applyLinearImpulse({getRecord().getImpulseX(), getRecord().getImpulseY()});
    body->applyAngularImpulse(getRecord().getAngularImpulse());
}

bool ActionApplyImpulse::repeatsEffectDuringCollision() const {
    const auto* body = PhysicsBody::findFor(*getTarget());
    return body && !body->isHeldByFinger();
}

void ActionSetPhysics::callback(PageItem& target) {
    setIsPhysicsOn(target, getRecord().getPhysicsParam(), getRecord().getResetVelocity());
    // The list starts from the children, so the item itself is handled by the call above, with the
    // same settings.
    for (auto* item : getAllPageItems(target.getChildren()))
        setIsPhysicsOn(*item, getRecord().getPhysicsParam(), getRecord().getResetVelocity());
}

} // namespace pagemoor
