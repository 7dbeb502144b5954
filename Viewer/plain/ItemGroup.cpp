#include "Viewer/plain/ItemGroup.h"

#include "Viewer/book/ProductMonitor.h"
#include "Viewer/item/Behavior.h"
#include "Viewer/item/DesignMode.h"
#include "Viewer/item/Shape.h"
#include "Viewer/plain/ContentClip.h"

namespace pagemoor {

ItemGroup::ItemGroup(Page& page, Ptr<DTOItemGroup> dto, Children children)
    : PageItemContainer(page, std::move(dto), children) {
    setContentSize(getAdjustedRect().size);
    if (ProductMonitor::Get().getIsDesign()) design::writeSize(*this);
}

Rect ItemGroup::getAdjustedRect() const {
    constexpr float smallest = 50;
    Rect rect = hasExtent() ? getContentRect() : Rect();
    return {rect.origin - getAnchorPointInPoints(),
            {std::max(rect.size.width, smallest), std::max(rect.size.height, smallest)}};
}

void ItemGroup::onEnter() {
    PageItemContainer::onEnter();
    recalculateShape();
}

void ItemGroup::recalculateShape() {
    Rect rect = getAdjustedRect();
    if (!origin) origin = getAnchorPointInPoints();
    // Compatibility: the anchor point is a fraction of the area that the items cover, even if the group is
    // larger than this area. Otherwise, small groups would move to another position in existing books.
    const Size content = hasExtent() ? getContentRect().size : rect.size;
    setContentSize(rect.size);
    setAnchorPoint({origin->x / content.width, origin->y / content.height});
    auto* box = dynamic_cast<ShapeBoundingBox*>(getShape());
    if (!box) return;
    box->setBox(rect.size, rect.centre());
    if (behavior) behavior->renewShape();
}

void ItemGroup::layOutAnew() {
    setAnchorPoint({getDTO()->getAnchorX(), getDTO()->getAnchorY()});
    setContentSize(getAdjustedRect().size);
    origin.reset();
    recalculateShape();
}

ClippingArea::ClippingArea(Page& page, Ptr<DTOClippingArea> dto) : ItemGroup(page, dto) {
    setContentSize({float(dto->getClippingWidth()), float(dto->getClippingHeight())});
}

bool ClippingArea::checkIfIsInsideVisibleArea(Point world) { return ContentClip::shows(*this, world); }

void ClippingArea::visit(engine::Renderer& renderer, const Affine& parent) {
    ContentClip clip(renderer, *this, parent * nodeToParent());
    ItemGroup::visit(renderer, parent);
}

} // namespace pagemoor
