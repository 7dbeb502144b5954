/*
 * Runs the actions of an item when its body touches another one. Each collision step calls
 * `CollidesWithObject`, which fetches or creates the `BodyContact` for the other item and lets it
 * decide whether an action starts, continues or waits. The physics manager knows the body from
 * construction until `exit`.
 */
#include "Viewer/body/ImmaterialBody.h"

#include "Viewer/body/BodyContact.h"
#include "Viewer/body/PhysicsBody.h"
#include "Viewer/body/PhysicsManager.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/ActionDelegate.h"

namespace pagemoor {

ImmaterialBody::ImmaterialBody(const Ptr<DTOImmaterialBody>& record, PageItem& item)
    : ImmaterialBody(record, item, ListedAsArea::Yes) {}

ImmaterialBody::ImmaterialBody(const Ptr<DTOImmaterialBody>& record, PageItem& item, ListedAsArea registered)
    : Behavior(item), physics(item.getPage().getPhysicsManager()),
      actionsIdOnCollide(record->getActionsIdOnCollide()), physicsOn(record->getIsPhysicsOn()) {
    if (registered == ListedAsArea::Yes) physics->addImmaterialBody(*this);
    // The callback captures the item and not this body, so it does not depend on the body still
    // existing.
    item.scheduleOnce("followGravityControler", 0,
                      [&item](float) { item.checkIfFatherIsMemberOfGravityControler(); });
}

// The qualified call runs exactly this version, as overrides of derived classes are out of reach
// in a destructor. A second call does nothing, because `physics` is null by then.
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
    auto contact = getContactWith(other->getItem());
    if (actionsIdOnCollide.empty()) {
        for (const auto& action : std::vector(self->getActionDelegate().getActions()))
            if (action->startsOnCurrentCollision())
                contact->runContactAction(action, [&] { return action->runAction(); });
        return;
    }
    // Iterates over a copy and uses only local variables, since an action may destroy this body
    // and its members during the loop.
    for (const auto& id : std::vector(actionsIdOnCollide))
        if (Ptr<Action> action = self->findAction(id))
            contact->runContactAction(action, [&] { return self->getActionDelegate().runActionById(id); });
}

std::shared_ptr<BodyContact> ImmaterialBody::getContactWith(PageItem& other) {
    const unsigned step = physics ? physics->getStepCount() : 0;
    // Ended contacts must go before the search, so that a new touch can start the actions again.
    // After a last touch in step 10, the contact is still found in step 16 but removed in step 17.
    std::erase_if(contacts, [&](const auto& contact) { return contact->hasEnded(step); });
    auto found = std::ranges::find_if(contacts, [&](const auto& contact) { return contact->isWith(other); });
    if (found == contacts.end()) {
        const bool isBetweenSolidBodies = getBody() && PhysicsBody::findFor(other);
        found = contacts.insert(found, std::make_shared<BodyContact>(other, isBetweenSolidBodies));
    }
    (*found)->updateContact(step, physics ? physics->getActionRepeatCountInStep() : 0);
    // The caller shares ownership, which keeps the contact valid even if an action destroys this
    // body.
    return *found;
}

} // namespace pagemoor
