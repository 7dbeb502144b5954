#include "Viewer/scroll/PMScrollBar.h"

#include "Viewer/book/ProductManager.h"
#include "Viewer/page/BasePage.h"
#include "Viewer/scroll/PMScrollContainer.h"

namespace pagemoor {

PMScrollBar::PMScrollBar(BasePage& page, Ptr<DTOPMScrollBar> dto, PMScrollContainer& container)
    : SlidingSprite(page, dto), container(&container) {}

bool PMScrollBar::pageitemOnTouchBegan(Point point) {
    SlidingSprite::pageitemOnTouchBegan(point);
    if (!enabled) return false;
    pan.stopPan();
    if (auto scroll = container.lock()) {
        scroll->stopScroll();
        scroll->setLimits();
    }
    return true;
}

void PMScrollBar::onTouchMoved(Point point) {
    Point way = point - lastTouchPoint;
    if (auto* page = ProductManager::sharedInstance().getCurrentPage())
        way = page->convertToLayerPoint(point) - page->convertToLayerPoint(lastTouchPoint);
    SlidingSprite::onTouchMoved(point);
    if (!enabled) return;
    translateOwner(way);
    if (auto scroll = container.lock()) scroll->applyTranslation(scroll->convertTranslation(way, getRange()));
}

void PMScrollBar::onTouchEnded(Point point) {
    SlidingSprite::onTouchEnded(point);
    pan.release();
}

void PMScrollBar::onExit() {
    SlidingSprite::onExit();
    pan.release();
}

} // namespace pagemoor
