#include "Viewer/item/DragScroller.h"

#include "Viewer/item/PageItem.h"

namespace pagemoor {

bool DragScroller::mayFollowFingerOn(const PageItem& touchedItem) const {
    const auto* other = followedItem.get();
    return !other || other == &touchedItem || !other->isBeingTouched();
}

void DragScroller::fingerBegan(PageItem& touchedItem) {
    if (mayFollowFingerOn(touchedItem)) beginDrag();
}

void DragScroller::fingerMoved(PageItem& touchedItem, Point from, Point to) {
    if (!mayFollowFingerOn(touchedItem)) return;
    followedItem = &touchedItem;
    scrolledOffset += scrollWithFinger(from, to);
}

void DragScroller::fingerEnded(PageItem& touchedItem) {
    if (!mayFollowFingerOn(touchedItem)) return;
    followedItem = nullptr;
    endDrag();
}

void DragScroller::fingerLost(PageItem& touchedItem) {
    if (!mayFollowFingerOn(touchedItem)) return;
    followedItem = nullptr;
    cancelDrag();
}

} // namespace pagemoor
