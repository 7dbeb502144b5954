#include "Viewer/scroll/ItemScrollBar.h"

#include "Viewer/scroll/ItemScroll.h"

namespace pagemoor {

ItemScrollBar::ItemScrollBar(Page& page, Ptr<DTOItemScrollBar> dto, ItemScroll* strip)
    : SlidingSprite(page, dto), strip(strip) {}

void ItemScrollBar::follow(float way) {
    if (auto* owner = strip.get())
        translateOwner({0, convertWay(way, owner->getTravel(), getRange().height)});
}

void ItemScrollBar::drag(Point way) {
    translateOwner(way);
    if (auto* owner = strip.get()) owner->scrollBy(convertWay(way.y, getRange().height, owner->getTravel()));
}

void ItemScrollBar::scrollBegan(const engine::Touch&) { glide.hold(); }

void ItemScrollBar::scrollMoved(const engine::Touch& touch) {
    Point way = getParent()->wayInNodeSpace(touch.getPreviousLocation(), touch.getLocation());
    drag(way);
    glide.drag(way.y);
}

void ItemScrollBar::scrollEnded(const engine::Touch&) { glide.letGo(strip ? slowing : 0); }

void ItemScrollBar::update(float dt) {
    SlidingSprite::update(dt);
    if (float way = glide.step(dt); way != 0) drag({0, way});
}

} // namespace pagemoor
