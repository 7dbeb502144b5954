#include "Viewer/item/DragScroller.h"

#include "Viewer/item/PageItem.h"

namespace pagemoor {

bool DragScroller::canDragFromItem(const PageItem& touchedItem) const {
    const auto* other = itemUnderFinger.get();
    return !other || other == &touchedItem || !other->isDragged();
}

void DragScroller::onFingerDown(PageItem& touchedItem) {
    if (canDragFromItem(touchedItem)) beginDrag();
}

void DragScroller::onFingerMoved(PageItem& touchedItem, Point from, Point to) {
    // A finger that rests on the screen always moves a little. Such a movement must not stop content that
    // slides.
    const bool isResting = isFree() && !touchedItem.isDragged();
    if (isResting || !canDragFromItem(touchedItem)) return;
    itemUnderFinger = &touchedItem;
    scrolledOffset += scrollWithFinger(from, to);
}

void DragScroller::onFingerLifted(PageItem& touchedItem) {
    if (!canDragFromItem(touchedItem)) return;
    itemUnderFinger = nullptr;
    endDrag(touchedItem.isDragged());
}

void DragScroller::onDragCancelled(PageItem& touchedItem) {
    if (!canDragFromItem(touchedItem)) return;
    itemUnderFinger = nullptr;
    cancelDrag();
}

} // namespace pagemoor
