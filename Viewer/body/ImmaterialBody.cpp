#include "Viewer/body/ImmaterialBody.h"

#include "Viewer/body/Meeting.h"
#include "Viewer/body/PhysicsManager.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/ActionDelegate.h"

namespace pagemoor {

ImmaterialBody::ImmaterialBody(const Ptr<DTOImmaterialBody>& description, PageItem& item)
    : ImmaterialBody(description, item, Registered::Yes) {}

ImmaterialBody::ImmaterialBody(const Ptr<DTOImmaterialBody>& description, PageItem& item,
                               Registered registered)
    : Behavior(item), physics(item.getPage().getPhysicsManager()),
      actionsIdOnCollide(description->getActionsIdOnCollide()), physicsOn(description->getIsPhysicsOn()) {
    if (registered == Registered::Yes) physics->addImmaterialBody(*this);
    item.scheduleOnce("followGravityControler", 0,
                      [&item](float) { item.checkIfFatherIsMemberOfGravityControler(); });
}

ImmaterialBody::~ImmaterialBody() { ImmaterialBody::exit(); }

void ImmaterialBody::exit() {
    if (physics) physics->removeImmaterialBody(*this);
    physics = nullptr;
}

void ImmaterialBody::CollidesWithObject(ImmaterialBody* other) {
    if (!other) return;
    lastCollidedItem = &other->getItem();
    // Keeps the item alive, because the first action may remove this body.
    Ptr<PageItem> self = &item;
    auto meeting = meetingWith(other->getItem());
    if (actionsIdOnCollide.empty()) {
        for (const auto& action : std::vector(self->getActionDelegate().getActions()))
            if (action->isToRunOnCollide()) meeting->giveTurn(action, [&] { return action->runAction(); });
        return;
    }
    for (const auto& id : std::vector(actionsIdOnCollide))
        if (Ptr<Action> action = self->findAction(id))
            meeting->giveTurn(action, [&] { return self->getActionDelegate().runActionById(id); });
}

std::shared_ptr<Meeting> ImmaterialBody::meetingWith(PageItem& other) {
    const unsigned step = physics ? physics->getStep() : 0;
    std::erase_if(meetings, [&](const auto& meeting) { return meeting->isOver(step); });
    auto found = std::ranges::find_if(meetings, [&](const auto& meeting) { return meeting->isWith(other); });
    if (found == meetings.end()) found = meetings.insert(found, std::make_shared<Meeting>(other));
    (*found)->goOn(step, physics ? physics->getPushes() : 0);
    return *found;
}

} // namespace pagemoor
