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

Size Behavior::getOutlineSize() const {
    if (!item.getShape()) return {};
    auto [width, height] = item.getShape()->getBox().size;
    Point scale = item.getShape()->getShapeScale();
    return {width * std::abs(scale.x), height * std::abs(scale.y)};
}

Point Behavior::getOutlineCentre() const {
    return item.convertAnchorOffsetToWorld(item.getShape() ? item.getShape()->getBox().centre() : Point());
}

} // namespace pagemoor
