#pragma once

#include "Viewer/touch/Drag.h"

namespace pagemoor {

namespace design {

/// Moves an item, and as far in its description, which has whole numbers. `way` is in the item's parent.
void movePlace(PageItem& item, Point way);
/// Makes an item turn around another point, given as fractions of its size. It stays where it is seen.
void changeDTOAnchorMaintainingPosition(PageItem& item, Point anchor);

} // namespace design

/// Moves an item in front of all others, and writes down where it is let go.
class DragDesign : public Drag {
public:
    explicit DragDesign(PageItem& owner);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;

protected:
    virtual void reorderOwner(int z);
    /// Writes the way into the description.
    virtual void settle(Point way);
    /// What the makers are told while it moves.
    virtual Point getPlace() const { return owner.getPosition(); }

private:
    int savedDepth = 0;
    Point from;
};

/// Moves the mark of the point around which an item turns. The item itself stays where it is seen.
class DragAnchorPoint : public DragDesign {
public:
    using DragDesign::DragDesign;

protected:
    void reorderOwner(int z) override;
    void settle(Point way) override;
    /// As fractions of the item's size.
    Point getPlace() const override;

private:
    PageItem* getMarkedItem() const { return dynamic_cast<PageItem*>(owner.getParent()); }
};

} // namespace pagemoor
