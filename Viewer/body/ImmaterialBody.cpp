#include "Viewer/body/ImmaterialBody.h"

#include "Viewer/action/ActionDelegate.h"
#include "Viewer/body/PhysicsManager.h"
#include "Viewer/book/ProductManager.h"

namespace pagemoor {

ImmaterialBody::ImmaterialBody(const Ptr<DTOImmaterialBody>& description, PageItem& item)
    : ImmaterialBody(description, item, Registered::Yes) {}

ImmaterialBody::ImmaterialBody(const Ptr<DTOImmaterialBody>& description, PageItem& item,
                               Registered registered)
    : Behavior(item), actionsIdOnCollide(description->getActionsIdOnCollide()),
      physicsOn(description->getIsPhysicsOn()) {
    auto* physics = ProductManager::sharedInstance().currentPhysicsManager;
    if (physics && registered == Registered::Yes) physics->addImmaterialBody(*this);
    item.scheduleOnce("followGravityControler", 0,
                      [&item](float) { item.checkIfFatherIsMemberOfGravityControler(); });
}

ImmaterialBody::~ImmaterialBody() { ImmaterialBody::exit(); }

void ImmaterialBody::exit() {
    if (auto* physics = ProductManager::sharedInstance().currentPhysicsManager)
        physics->removeImmaterialBody(*this);
}

void ImmaterialBody::CollidesWithObject(ImmaterialBody* other) {
    if (!other) return;
    lastCollidedItem = &other->getItem();
    if (actionsIdOnCollide.empty()) return item.getActionDelegate().runActionsOnCollide();
    // The first action may take this body away.
    PageItem& self = item;
    for (const auto& id : std::vector(actionsIdOnCollide)) self.runActionById(id);
}

} // namespace pagemoor
