#pragma once

#include "Viewer/touch/Drag.h"

namespace pagemoor {

namespace design {

/// Moves an item, and changes the position in its record by the same distance. `offset` is in the coordinates
/// of the item's parent. The distance is rounded for the record, which contains only whole numbers.
void moveItemAndRecord(PageItem& item, Point offset);
/// Changes the anchor point of an item, but not its visible position. `anchor` is a fraction of the item's
/// size.
void changeDTOAnchorMaintainingPosition(PageItem& item, Point anchor);

} // namespace design

/// Lets a book author drag an item. During the drag, the item is in front of its siblings. At the end, the
/// new position is written into the record of the item.
class DragDesign : public Drag {
public:
    explicit DragDesign(PageItem& owner);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;

protected:
    virtual void reorderOwner(int z);
    /// Writes the result of the drag into the record. `offset` is the offset from the old to the new
    /// position.
    virtual void saveDragResult(Point offset);
    /// Returns the position that the program for book authors displays during the drag.
    virtual Point getReportedPosition() const { return owner.getPosition(); }

private:
    int depthBeforeDrag = 0;
    Point positionBeforeDrag;
};

/// Lets a book author drag the marker of an item's anchor point. The item itself does not move.
class DragAnchorPoint : public DragDesign {
public:
    using DragDesign::DragDesign;

protected:
    void reorderOwner(int z) override;
    void saveDragResult(Point offset) override;
    /// Returns the anchor point as a fraction of the item's size.
    Point getReportedPosition() const override;

private:
    PageItem* getMarkedItem() const { return dynamic_cast<PageItem*>(owner.getParent()); }
};

} // namespace pagemoor
