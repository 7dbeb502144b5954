/*
 * Drags items in design and writes the result into their descriptions as whole numbers. A drag
 * raises the item on touch, reports its place while it moves, and at the end restores the depth
 * before it settles the place and announces the change. For an anchor mark the same steps run, but
 * depth, place and description are those of the item it lies on.
 */
#include "Viewer/pm/book/page/item/design/DragDesign.h"

#include "Viewer/pm/book/page/item/ItemGroup.h"
#include "Viewer/pm/util/PMWindowHelper.h"

namespace pagemoor {

namespace {

constexpr int inFront = 1000;

/// Places in descriptions are whole numbers, without what the screen adds.
void writePlace(DTOPageItem& description, Point place) {
    Point p = PMWindowHelper::sharedInstance().subBleedingToPoint(
        place, {description.getBleedingOffsetX(), description.getBleedingOffsetY()});
    description.setPositionX(int(p.x));
    description.setPositionY(int(p.y));
}

/// A group begins where its first items are, so it follows the one that was dragged.
void settleGroup(ItemGroup& group) {
    // The group moves by as much as its items move back, so they stay where they are seen. In a
    // group at (100, 100) whose content begins at (10, 5), the group goes to (110, 105) and an
    // item at (10, 5) to (0, 0). All items are written, not just the dragged one, since all their
    // places changed.
    const Point way = group.getContentRect().origin;
    group.setPosition(group.getPosition() + way);
    writePlace(*group.getDTO(), group.getPosition());
    for (PageItem* item : group.getOrderedItems()) {
        item->setPosition(item->getPosition() - way);
        writePlace(*item->getDTO(), item->getPosition());
    }
    group.recalculateShape();
}

} // namespace

DragDesign::DragDesign(PageItem& owner) : Drag(owner, make<DTODrag>()) {}

void DragDesign::reorderOwner(int z) { owner.getParent()->reorderChild(owner, z); }

void DragDesign::onTouchBegan(const engine::Touch& touch) {
    // Must be read before the item is raised, or the drag would end by restoring the raised depth.
    savedDepth = owner.getDepth();
    reorderOwner(inFront);
    Drag::onTouchBegan(touch);
}

void DragDesign::onTouchMoved(const engine::Touch& touch) {
    Drag::onTouchMoved(touch);
    PMEventController::EmitDraged(getPlace().x, getPlace().y);
}

void DragDesign::onTouchEnded(const engine::Touch& touch) {
    Drag::onTouchEnded(touch);
    reorderOwner(savedDepth);
    settle();
    PMEventController::EmitPageItemModified(owner.getDTO());
}

void DragDesign::settle() {
    auto* group = dynamic_cast<ItemGroup*>(owner.getParent());
    // A clipping area keeps its place whatever its items do, so there only the dragged item is
    // written.
    if (group && !dynamic_cast<ClippingArea*>(group)) return settleGroup(*group);
    writePlace(*owner.getDTO(), owner.getPosition());
}

void DragAnchorPoint::reorderOwner(int z) {
    if (auto* item = getMarkedItem(); item && item->getParent()) item->getParent()->reorderChild(*item, z);
}

Point DragAnchorPoint::getPlace() const {
    auto* item = getMarkedItem();
    const Size size = item ? item->getContentSize() : Size();
    // An item of no size would divide by 0. A mark at (50, 50) on an item of 200 by 100 gives
    // (0.25, 0.5).
    return size.isEmpty() ? Point()
                          : Point{owner.getPosition().x / size.width, owner.getPosition().y / size.height};
}

void DragAnchorPoint::settle() {
    auto* item = getMarkedItem();
    if (!item || item->getContentSize().isEmpty()) return;
    const Point anchor = getPlace();
    // Taken before the anchor changes, since the item's transform depends on its anchor. Setting
    // anchor and position to the same spot is what keeps the picture still.
    const Point inParent = item->nodeToParent()(owner.getPosition());
    item->setAnchorPoint(anchor);
    item->setPosition(inParent);
    item->getDTO()->setAnchorX(anchor.x);
    item->getDTO()->setAnchorY(anchor.y);
    writePlace(*item->getDTO(), inParent);
    PMEventController::EmitPageItemModified(item->getDTO());
}

} // namespace pagemoor
