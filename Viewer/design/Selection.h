#pragma once

#include "Viewer/book/ProductMonitor.h"
#include "Viewer/item/Shape.h"

namespace pagemoor::design {

inline bool isSelected(const PageItem& item) {
    return !item.getId().empty() && ProductMonitor::Get().getSelectedPageItemId() == item.getId();
}

inline bool isParentSelected(const PageItem& item) {
    auto* parent = item.findParent<PageItem>();
    return parent && isSelected(*parent);
}

/// Returns whether the item is an object of one of the classes `Kinds`.
template <class... Kinds>
bool isInstanceOfAny(const PageItem& item) {
    return (dynamic_cast<const Kinds*>(&item) || ...);
}

/// Creates a shape around the visible content of an item that has no shape of its own.
std::unique_ptr<Shape> createTemporaryShape(PageItem& item);

/// Calls `callback` with the shape of the item, or with a temporary shape if the item has none.
template <class Callback>
auto passShapeToCallback(PageItem& item, const Callback& callback) {
    return item.getShape() ? callback(*item.getShape()) : callback(*createTemporaryShape(item));
}

} // namespace pagemoor::design
