#include "Viewer/item/Behavior.h"

#include "Viewer/item/Shape.h"

namespace pagemoor {

void setIsPhysicsOn(PageItem& item, bool on, bool reset) {
    auto* behavior = item.getBehavior();
    if (!behavior) return;
    behavior->setIsPhysicsOn(on);
    if (!reset) return;
    behavior->setLinearVelocity({0, 0});
    behavior->setAngularVelocity(0);
}

Size Behavior::getOutlineSize() const { return item.getShape() ? item.getShape()->getBox().size : Size(); }

Point Behavior::getOutlineCentre() const {
    return item.convertAnchorOffsetToWorld(item.getShape() ? item.getShape()->getBox().centre() : Point());
}

} // namespace pagemoor
