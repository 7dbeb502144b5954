#pragma once

#include "DTO/item/DTOClippingArea.h"
#include "Viewer/plain/PageItemContainer.h"

#include <optional>

namespace pagemoor {

/// A group of items. Its size depends on the positions and sizes of the items.
class ItemGroup : public PageItemContainer {
public:
    ItemGroup(Page& page, Ptr<DTOItemGroup> record, ItemCreation itemCreation = ItemCreation::InConstructor);

    /// Adapts the size and the touch area of the group to the current positions of the items.
    void recalculateShape();
    /// Calculates the size and the anchor point as for a new group. Used when a book author has moved an item
    /// of the group.
    void resetLayout();
    void onEnter() override;

private:
    /// Returns the area that the items cover, relative to the anchor point. Its width and height are at least
    /// 50 points.
    Rect getAdjustedRect() const;

    /// the first position of the anchor point inside the group, in points
    std::optional<Point> initialAnchorPoint;
};

/// A group that shows its items only inside a rectangle. Outside this rectangle, the items cannot be touched.
class ClippingArea : public ItemGroup, public ClippingOwner {
public:
    ClippingArea(Page& page, Ptr<DTOClippingArea> record);

    bool checkIfIsInsideVisibleArea(Point world) override;
    void onEnter() override { PageItemContainer::onEnter(); }
    void drawWithChildren(engine::Renderer& renderer, const Affine& parent) override;
};

} // namespace pagemoor
