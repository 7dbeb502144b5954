#include "Viewer/item/DesignMode.h"

#include "DTO/item/DTOSpriteAnchorPoint.h"
#include "DTO/motion/DTOConnectDots.h"
#include "Viewer/book/Page.h"
#include "Viewer/design/DragDesign.h"
#include "Viewer/design/Selection.h"
#include "Viewer/game/MemoryGame.h"
#include "Viewer/game/SpriteFactory.h"
#include "Viewer/media/SerialetNavigation.h"
#include "Viewer/plain/Camera.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/plain/PageItemBlock.h"
#include "Viewer/plain/Particles.h"
#include "Viewer/popup/PMModalLayer.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "Viewer/text/Word.h"
#include "engine/system/Files.h"
#include "utility/Files.h"

namespace pagemoor::design {

namespace {

/// Returns whether the item is a part of another item, for example a word of a text. A touch on such a part
/// selects the whole other item.
bool isPartOfOtherItem(const PageItem& item) {
    return isInstanceOfAny<Word, MemoryCard, SerialetNavigationItem, PMModalLayer>(item) ||
           dynamic_cast<const MemoryCard*>(item.getParent());
}

/// Returns whether the item can be dragged. Some items are large, such as groups and sprite factories. They
/// can only be dragged if they are already selected. Otherwise authors could not drag the items behind them.
bool canDrag(PageItem& item, Point world) {
    if (isSelected(item)) return true;
    if (dynamic_cast<CameraFrame*>(&item)) return isParentSelected(item);
    const bool onlySelected = isInstanceOfAny<ItemGroup, SpriteFactory, Particles>(item) ||
                              cast<DTOConnectDots>(item.getDTO()->getDtoTouchMove());
    return !onlySelected && (!item.isInsideClipping() || item.isTouchOnVisibleArea(world));
}

/// Returns whether a point in world coordinates is on the touch area of the item.
bool isTouchAreaAt(PageItem& item, Point world) {
    if (!item.isVisibleOnScreen() || isPartOfOtherItem(item) ||
        !item.getDTO()->hasToFactoryInteractivityDesign())
        return false;
    const Point p = item.convertWorldToAnchorOffset(world);
    if (std::isnan(p.x) || std::isnan(p.y)) return false;
    const bool hit = passShapeToCallback(item, [&](const Shape& shape) { return shape.collides(p.x, p.y); });
    // If the point is on an item inside a group, the touch selects this item instead of the group. Some items
    // cannot be selected by a touch, for example an empty group inside the group.
    return hit && (!dynamic_cast<ItemGroup*>(&item) ||
                   std::ranges::none_of(item.getOrderedItems(), [&](PageItem* child) {
                       return child && isTouchAreaAt(*child, world) && canDrag(*child, world);
                   }));
}

/// Lets a book author select and drag an item. The item's own reactions to touches are disabled.
class InteractivityDesign : public InteractivityDelegate {
public:
    explicit InteractivityDesign(PageItem& item) : InteractivityDelegate(item) {
        if (item.getDTO()->isInstanceOf<DTOSpriteAnchorPoint>())
            setOnTouchMove(std::make_unique<DragAnchorPoint>(item));
        else
            setOnTouchMove(std::make_unique<DragDesign>(item));
    }

    bool touchBegan(const engine::Touch& touch) override {
        const Point world = touch.getLocation();
        if (dragging || !isTouchAreaAt(owner, world) || !canDrag(owner, world)) return false;
        if (!owner.getDTO()->isInstanceOf<DTOSpriteAnchorPoint>())
            PMEventController::EmitPageItemSelected(owner.getDTO());
        touchBehaviour->onTouchBegan(touch);
        return dragging = true;
    }
    void touchMoved(const engine::Touch& touch) override {
        if (dragging) touchBehaviour->onTouchMoved(touch);
    }
    void touchEnded(const engine::Touch& touch) override {
        if (std::exchange(dragging, false)) touchBehaviour->onTouchEnded(touch);
    }
    void touchCancelled(const engine::Touch& touch) override { touchEnded(touch); }

private:
    bool dragging = false;
};

/// Hides the outlines of all items except the selected one while a screenshot is prepared. The task that
/// takes the screenshot owns this object. The outlines appear again when the task ends, or when the page is
/// deleted before that.
class HiddenBorders {
public:
    HiddenBorders() { setBordersVisible(false); }
    HiddenBorders(const HiddenBorders&) = delete;
    ~HiddenBorders() { setBordersVisible(previouslyVisible); }

private:
    static void setBordersVisible(bool on) {
        if (ProductMonitor::Get().getShowBorders() != on) ProductMonitor::Get().toggleShowBorders();
    }
    const bool previouslyVisible = ProductMonitor::Get().getShowBorders();
};

} // namespace

std::unique_ptr<InteractivityDelegate> createInteractivityDelegate(PageItem& item) {
    return std::make_unique<InteractivityDesign>(item);
}

void saveBlockScreenshot(PageItemBlock& block, int index) {
    // `block` is drawn in front of all other items until the screenshot is taken.
    constexpr int alone = 10000;
    constexpr float pause = 0.3f;
    block.getParent()->reorderChild(block, alone);
    auto hidden = std::make_shared<HiddenBorders>();
    block.scheduleOnce("photograph", pause, [&block, index, hidden](float) {
        const std::string name = kiv::util::toSafeFileName(block.getPageItemName());
        PMWindowHelper::sharedInstance().savePrintScreenAt(engine::files::getSiblingPath(
            block.getBook().getFile(), "Screenshots/" + name + "/" + std::to_string(index) + ".png"));
        block.getParent()->reorderChild(block, block.getDTO()->getDepth());
    });
}

void writeGroupSizeToRecord(ItemGroup& group) {
    auto record = group.getDTOAs<DTOItemGroup>();
    if (record->isInstanceOf<DTOClippingArea>()) return; // its size does not depend on its items
    const Size size = group.getContentSize();
    const Size before{record->getContentWidth(), record->getContentHeight()};
    // The position of a group is the position of its anchor point. The anchor point is a fraction of the
    // size, so it moves when the size changes. Move the position by the same distance, so that the items in
    // the group do not move on the page.
    const Point growth{record->getAnchorX() * (size.width - before.width),
                       record->getAnchorY() * (size.height - before.height)};
    if (!before.isEmpty())
        moveItemAndRecord(group, group.getTransformToParent()(growth) - group.getTransformToParent()({0, 0}));
    record->setContentWidth(size.width);
    record->setContentHeight(size.height);
}

} // namespace pagemoor::design
