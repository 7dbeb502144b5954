/*
 * Compares the item that last hit the target's body with the described id, and on a match runs the
 * described action. The check happens when the engine makes the call, not when the action is
 * built.
 */
#include "Viewer/pm/book/page/item/action/ActionOnCollides.h"

#include "Viewer/pm/book/page/item/Behavior/ImmaterialBody.h"

namespace pagemoor {

bool ActionOnCollides::isToRunAction() const {
    auto* body = getTarget() ? dynamic_cast<ImmaterialBody*>(getTarget()->getBehavior()) : nullptr;
    auto* other = body ? body->getLastCollidedItem() : nullptr;
    return other && other->getId() == getDTOAs<DTOActionOnCollides>()->getCollidedObjectId();
}

Ptr<engine::Action> ActionOnCollides::getBaseAction() {
    return callBack([this] {
        if (getTarget() && isToRunAction())
            getTarget()->runActionById(getDTOAs<DTOActionOnCollides>()->getOnCollidesActionId());
    });
}

} // namespace pagemoor
