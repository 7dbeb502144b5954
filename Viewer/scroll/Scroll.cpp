#include "Viewer/scroll/Scroll.h"

#include "DTO/book/ErrorContext.h"
#include "DTO/util/AssertError.h"

namespace pagemoor {

void Scroll::onEnter() {
    scrollable = dynamic_cast<IScrollable*>(&owner);
    const ErrorContext place(*owner.getDTO());
    if (!scrollable)
        showAssertError("Viewer/pm/book/page/item/./touch/Scroll/Scroll", "Scroll", 17,
                        "\"Scroll\" only works for an \"Item Scroll Container\" and its scroll bar. Use "
                        "\"PMScroll\" for this item");
}

void Scroll::pageitemOnTouchBegan(const engine::Touch& touch) {
    if (scrollable) scrollable->onScrollBegan(touch);
}

void Scroll::onTouchMoved(const engine::Touch& touch) {
    if (scrollable) scrollable->onScrollMoved(touch);
}

void Scroll::onTouchEnded(const engine::Touch& touch) {
    if (scrollable) scrollable->onScrollEnded(touch);
}

} // namespace pagemoor
