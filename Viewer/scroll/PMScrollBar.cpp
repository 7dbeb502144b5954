#include "Viewer/scroll/PMScrollBar.h"

#include "Viewer/scroll/PMScroll.h"
#include "Viewer/scroll/PMScrollContainer.h"

namespace pagemoor {

PMScrollBar::PMScrollBar(Page& page, Ptr<DTOPMScrollBar> dto, PMScrollContainer& container)
    : SlidingSprite(page, dto), container(&container) {}

bool PMScrollBar::pageitemOnTouchBegan(Point point) {
    SlidingSprite::pageitemOnTouchBegan(point);
    if (!enabled) return false;
    if (auto scroll = container.lock()) {
        scroll->stopScroll();
        scroll->setLimits();
        if (auto* axes = scroll->getScroll()) axes->beginScrollBarDrag(getRange());
    }
    return true;
}

void PMScrollBar::onTouchMoved(Point point) {
    Point way = getParent()->convertOffsetToNodeSpace(lastFingerPosition, point);
    SlidingSprite::onTouchMoved(point);
    if (!enabled) return;
    translateOwner(way);
    if (auto scroll = container.lock()) scroll->applyTranslation(scroll->convertTranslation(way, getRange()));
}

void PMScrollBar::onTouchEnded(Point point) {
    SlidingSprite::onTouchEnded(point);
    if (auto scroll = container.lock()) scroll->returnToLimits();
}

} // namespace pagemoor
