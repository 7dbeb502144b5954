#include "Viewer/plain/ItemGroup.h"

#include "Viewer/book/ProductMonitor.h"
#include "Viewer/item/Behavior.h"
#include "Viewer/item/DesignMode.h"
#include "Viewer/item/Shape.h"
#include "Viewer/plain/ContentClip.h"

namespace pagemoor {

ItemGroup::ItemGroup(Page& page, Ptr<DTOItemGroup> record, ItemCreation itemCreation)
    : PageItemContainer(page, std::move(record), itemCreation) {
    setContentSize(getAdjustedRect().size);
    if (ProductMonitor::Get().getIsDesign()) design::writeGroupSizeToRecord(*this);
}

Rect ItemGroup::getAdjustedRect() const {
    constexpr float smallest = 50;
    Rect rect = hasContentRect() ? getContentRect() : Rect();
    return {rect.origin - getAnchorPointInPoints(),
            {std::max(rect.size.width, smallest), std::max(rect.size.height, smallest)}};
}

void ItemGroup::onEnter() {
    PageItemContainer::onEnter();
    recalculateShape();
}

void ItemGroup::recalculateShape() {
    Rect rect = getAdjustedRect();
    if (!initialAnchorPoint) initialAnchorPoint = getAnchorPointInPoints();
    // Compatibility: existing books expect that the anchor point is divided by the size of the area that the
    // items cover. The group itself can be larger, because it has a minimum size.
    const Size content = hasContentRect() ? getContentRect().size : rect.size;
    setContentSize(rect.size);
    setAnchorPoint({initialAnchorPoint->x / content.width, initialAnchorPoint->y / content.height});
    auto* box = dynamic_cast<ShapeBoundingBox*>(getShape());
    if (!box) return;
    box->setBox(rect.size, rect.centre());
    if (behavior) behavior->renewShape();
}

void ItemGroup::resetLayout() {
    setAnchorPoint({getDTO()->getAnchorX(), getDTO()->getAnchorY()});
    setContentSize(getAdjustedRect().size);
    initialAnchorPoint.reset();
    recalculateShape();
}

ClippingArea::ClippingArea(Page& page, Ptr<DTOClippingArea> record) : ItemGroup(page, record) {
    setContentSize({float(record->getClippingWidth()), float(record->getClippingHeight())});
}

bool ClippingArea::checkIfIsInsideVisibleArea(Point world) { return ContentClip::isVisibleAt(*this, world); }

void ClippingArea::drawWithChildren(engine::Renderer& renderer, const Affine& parent) {
    ContentClip clip(renderer, *this, parent * getTransformToParent());
    ItemGroup::drawWithChildren(renderer, parent);
}

} // namespace pagemoor
