#include "Viewer/item/Owners.h"

#include "Viewer/item/PageItem.h"

namespace pagemoor {

bool ScrollOwner::isFreeFor(const PageItem& on) const {
    const auto* other = followed.get();
    return !other || other == &on || !other->isHeld();
}

void ScrollOwner::fingerBegan(PageItem& on) {
    if (isFreeFor(on)) dragBegan();
}

void ScrollOwner::fingerMoved(PageItem& on, Point from, Point to) {
    if (!isFreeFor(on)) return;
    followed = &on;
    dragged += dragMoved(from, to);
}

void ScrollOwner::fingerEnded(PageItem& on) {
    if (!isFreeFor(on)) return;
    followed = nullptr;
    dragEnded();
}

void ScrollOwner::fingerLost(PageItem& on) {
    if (!isFreeFor(on)) return;
    followed = nullptr;
    dragDropped();
}

} // namespace pagemoor
