#include "Viewer/item/RowDrag.h"

#include "Viewer/item/PageItem.h"

namespace pagemoor {

bool RowDrag::isFreeFor(const PageItem& on) const {
    const auto* other = followed.get();
    return !other || other == &on || !other->isHeld();
}

void RowDrag::fingerBegan(PageItem& on) {
    if (isFreeFor(on)) hold();
}

void RowDrag::fingerMoved(PageItem& on, Point from, Point to) {
    if (!isFreeFor(on)) return;
    followed = &on;
    dragged += drag(from, to);
}

void RowDrag::fingerEnded(PageItem& on) {
    if (!isFreeFor(on)) return;
    followed = nullptr;
    letGo();
}

void RowDrag::fingerLost(PageItem& on) {
    if (!isFreeFor(on)) return;
    followed = nullptr;
    drop();
}

} // namespace pagemoor
