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

template <class... Kinds>
bool isAnyOf(const PageItem& item) {
    return (dynamic_cast<const Kinds*>(&item) || ...);
}

/// Around what an item shows or stands for.
std::unique_ptr<Shape> createTemporaryShape(PageItem& item);

/// What an item is pressed by, and its outline: its own shape, or one made for the moment.
template <class Use>
auto withShape(PageItem& item, const Use& use) {
    return item.getShape() ? use(*item.getShape()) : use(*createTemporaryShape(item));
}

} // namespace pagemoor::design
