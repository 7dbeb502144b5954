#include "Viewer/item/DragScroller.h"

#include "Viewer/item/PageItem.h"

namespace pagemoor {

bool DragScroller::mayFollowFingerOn(const PageItem& touchedItem) const {
    const auto* other = itemUnderFinger.get();
    return !other || other == &touchedItem || !other->isBeingTouched();
}

void DragScroller::onFingerDown(PageItem& touchedItem) {
    if (mayFollowFingerOn(touchedItem)) beginDrag();
}

void DragScroller::onFingerMoved(PageItem& touchedItem, Point from, Point to) {
    if (!mayFollowFingerOn(touchedItem)) return;
    itemUnderFinger = &touchedItem;
    scrolledOffset += scrollWithFinger(from, to);
}

void DragScroller::onFingerLifted(PageItem& touchedItem) {
    if (!mayFollowFingerOn(touchedItem)) return;
    itemUnderFinger = nullptr;
    endDrag();
}

void DragScroller::onFingerLost(PageItem& touchedItem) {
    if (!mayFollowFingerOn(touchedItem)) return;
    itemUnderFinger = nullptr;
    cancelDrag();
}

} // namespace pagemoor
