#include "Viewer/scroll/PMScrollBar.h"

#include "Viewer/scroll/PMScroll.h"
#include "Viewer/scroll/PMScrollContainer.h"

namespace pagemoor {

PMScrollBar::PMScrollBar(Page& page, Ptr<DTOPMScrollBar> record, PMScrollContainer& container)
    : SlidingSprite(page, record), container(&container) {}

bool PMScrollBar::pageitemOnTouchBegan(Point point) {
    SlidingSprite::pageitemOnTouchBegan(point);
    if (!enabled) return false;
    if (auto owner = container.lock()) {
        owner->stopScroll();
        owner->setLimits();
        if (auto* axes = owner->getScroll()) axes->beginScrollBarDrag(getRange());
    }
    return true;
}

void PMScrollBar::onTouchMoved(Point point) {
    Point way = getParent()->convertOffsetToNodeSpace(lastFingerPosition, point);
    SlidingSprite::onTouchMoved(point);
    if (!enabled) return;
    translateOwner(way);
    if (auto owner = container.lock()) owner->applyTranslation(owner->convertTranslation(way, getRange()));
}

void PMScrollBar::onTouchEnded(Point point) {
    SlidingSprite::onTouchEnded(point);
    if (auto owner = container.lock()) owner->returnToLimits();
}

} // namespace pagemoor
