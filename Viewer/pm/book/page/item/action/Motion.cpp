/*
 * Builds or runs what single page actions do to their target item: move it, scale it, put it at
 * another depth, push it, or switch its physics. Moving and scaling give back engine actions that
 * run for the duration in the description, while the others do their work at once in a callback.
 * Values come from the action's description, and other items are looked up by the ids it holds.
 */
#include "Viewer/pm/book/page/item/action/Motion.h"

#include "Viewer/pm/book/page/BasePage.h"
#include "Viewer/pm/book/page/IdManager.h"
#include "Viewer/pm/book/page/item/Behavior/PhysicsBody.h"
#include "Viewer/pm/book/page/item/Sprite.h"

namespace pagemoor {

Ptr<engine::Action> ActionMoveFromTouchableArea::getBaseAction() {
    Point end;
    if (auto* area = findPageItem(dto().getAreaId())) {
        // The last touch is kept in the area's own space, but the move counts in the space of the
        // target's parent, so it goes through the world. When no area is found, the end stays a
        // default Point.
        end = area->convertToWorldSpace(area->getLastTouchLocation());
        if (auto* parent = getTarget() ? getTarget()->getParent() : nullptr)
            end = parent->convertToNodeSpace(end);
    }
    return engine::moveTo(dto().getDuration(), end);
}

Ptr<engine::Action> ActionScale::getBaseAction() {
    float both = dto().getScaleSize();
    // A common size of 1 counts as none: 2 scales to (2, 2), but 1 with 0.5 and 3 for the axes
    // scales to (0.5, 3).
    float x = both != 1 ? both : dto().getScaleSize_X(), y = both != 1 ? both : dto().getScaleSize_Y();
    // Fingers already hit the size that the item is going to have.
    if (auto* sprite = dynamic_cast<Sprite*>(getTarget())) sprite->setScaleShape(x, y);
    // Edges are adjusted only once the scaling is over, for the item and then for its children.
    return engine::sequence({engine::scaleTo(dto().getDuration(), x, y), callBack([](PageItem& target) {
                                 target.adjustEdges();
                                 BasePage::adjustEdges(target.getChildren());
                             })});
}

void ActionChangeDepth::callback(PageItem& target) {
    engine::Node* father = findPageItem(dto().getFatherId());
    // Without a father of that id, the item's present parent is used.
    if (!father) father = target.getParent();
    if (father) BasePage::setDepth(dto().getDepth(), *father, target);
}

void ActionApplyImpulse::callback(PageItem& target) {
    auto* body = target.getPhysicsBody();
    if (!body) return;
    // Physics goes on before the impulses, and this callback does not turn it off again.
    if (!body->isPhysicsOn()) body->setIsPhysicsOn(true);
    body->applyLinearImpulse({dto().getImpulseX(), dto().getImpulseY()});
    body->applyAngularImpulse(dto().getAngularImpulse());
}

void ActionSetPhysics::callback(PageItem& target) {
    BasePage::setIsPhysicsOn(target, dto().getPhysicsParam(), dto().getResetVelocity());
    BasePage::setIsPhysicsOn(target.getChildren(), dto().getPhysicsParam(), dto().getResetVelocity());
}

} // namespace pagemoor
