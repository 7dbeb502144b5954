#include "Viewer/scroll/ItemScrollBar.h"

#include "Viewer/scroll/ItemScroll.h"

namespace pagemoor {

ItemScrollBar::ItemScrollBar(Page& page, Ptr<DTOItemScrollBar> record, ItemScroll* itemScroll)
    : SlidingSprite(page, record), itemScroll(itemScroll) {}

void ItemScrollBar::onItemsScrolled(float distance) {
    if (auto* owner = itemScroll.get())
        translateOwner({0, convertScrollDistance(distance, owner->getMaxScrollOffset(), getRange().height)});
}

void ItemScrollBar::moveBarAndItems(Point offset) {
    translateOwner(offset);
    if (auto* owner = itemScroll.get())
        owner->scrollBy(convertScrollDistance(offset.y, getRange().height, owner->getMaxScrollOffset()));
}

void ItemScrollBar::onScrollBegan(const engine::Touch&) { inertialMotion.beginDrag(); }

void ItemScrollBar::onScrollMoved(const engine::Touch& touch) {
    Point way = getParent()->convertOffsetToNodeSpace(touch.getPreviousLocation(), touch.getLocation());
    moveBarAndItems(way);
    inertialMotion.moveWithFinger(way.y);
}

void ItemScrollBar::onScrollEnded(const engine::Touch& touch) {
    auto* owner = itemScroll.get();
    inertialMotion.endDrag(owner && !touch.isTap() ? damping * owner->getVisibleFraction() : 0);
}

void ItemScrollBar::update(float dt) {
    SlidingSprite::update(dt);
    if (float way = inertialMotion.step(dt); way != 0) moveBarAndItems({0, way});
}

} // namespace pagemoor
