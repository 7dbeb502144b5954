#include "Viewer/scroll/ItemScrollBar.h"

#include "Viewer/scroll/ItemScroll.h"

namespace pagemoor {

ItemScrollBar::ItemScrollBar(Page& page, Ptr<DTOItemScrollBar> dto, ItemScroll* strip)
    : SlidingSprite(page, dto), strip(strip) {}

void ItemScrollBar::followItems(float distance) {
    if (auto* owner = strip.get())
        translateOwner({0, convertScrollDistance(distance, owner->getMaxScrollOffset(), getRange().height)});
}

void ItemScrollBar::moveBarAndItems(Point offset) {
    translateOwner(offset);
    if (auto* owner = strip.get())
        owner->scrollBy(convertScrollDistance(offset.y, getRange().height, owner->getMaxScrollOffset()));
}

void ItemScrollBar::scrollBegan(const engine::Touch&) { inertialMotion.beginDrag(); }

void ItemScrollBar::scrollMoved(const engine::Touch& touch) {
    Point way = getParent()->convertOffsetToNodeSpace(touch.getPreviousLocation(), touch.getLocation());
    moveBarAndItems(way);
    inertialMotion.drag(way.y);
}

void ItemScrollBar::scrollEnded(const engine::Touch&) { inertialMotion.endDrag(strip ? damping : 0); }

void ItemScrollBar::update(float dt) {
    SlidingSprite::update(dt);
    if (float way = inertialMotion.step(dt); way != 0) moveBarAndItems({0, way});
}

} // namespace pagemoor
