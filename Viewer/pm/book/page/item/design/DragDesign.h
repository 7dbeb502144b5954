#pragma once

#include "Viewer/pm/book/page/item/touch/Drag.h"

namespace pagemoor {

/// Moves an item in front of all others, and writes down where it is let go.
class DragDesign : public Drag {
public:
    explicit DragDesign(PageItem& owner);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;

protected:
    virtual void reorderOwner(int z);
    /// Writes the place into the description.
    virtual void settle();
    /// What the makers are told while it moves.
    virtual Point getPlace() const { return owner.getPosition(); }

private:
    int savedDepth = 0;
};

/// Moves the mark of the point around which an item turns. The item itself stays where it is seen.
class DragAnchorPoint : public DragDesign {
public:
    using DragDesign::DragDesign;

protected:
    void reorderOwner(int z) override;
    void settle() override;
    /// As fractions of the item's size.
    Point getPlace() const override;

private:
    PageItem* getMarkedItem() const { return dynamic_cast<PageItem*>(owner.getParent()); }
};

} // namespace pagemoor
