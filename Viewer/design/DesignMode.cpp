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

/// These belong to what they lie in, which is pressed through them.
bool isPartOfAnother(const PageItem& item) {
    return isAnyOf<Word, MemoryCard, SerialetNavigationItem, PMModalLayer>(item) ||
           dynamic_cast<const MemoryCard*>(item.getParent());
}

/// Whether the point, in the world, lies on what can be pressed of the item.
bool isUnder(PageItem& item, Point world) {
    if (!item.isShown() || isPartOfAnother(item) || !item.getDTO()->hasToFactoryInteractivityDesign())
        return false;
    const Point p = item.convertToNodeSpaceAR(world);
    if (std::isnan(p.x) || std::isnan(p.y)) return false;
    const bool hit = withShape(item, [&](const Shape& shape) { return shape.collides(p.x, p.y); });
    // Who presses something in a group means that, not the group.
    return hit && (!dynamic_cast<ItemGroup*>(&item) ||
                   std::ranges::none_of(item.getOrderedItems(),
                                        [&](PageItem* child) { return child && isUnder(*child, world); }));
}

/// Some are too large or too hidden to be dragged unless they were chosen elsewhere.
bool canDrag(PageItem& item, Point world) {
    if (isSelected(item)) return true;
    if (dynamic_cast<CameraFrame*>(&item)) return isParentSelected(item);
    const bool onlySelected = isAnyOf<ItemGroup, SpriteFactory, Particles>(item) ||
                              cast<DTOConnectDots>(item.getDTO()->getDtoTouchMove());
    return !onlySelected && (!item.isInsideClipping() || item.isTouchOnVisibleArea(world));
}

/// Selects its item and hands the finger to the drag alone: nothing that the item can do runs.
class InteractivityDesign : public InteractivityDelegate {
public:
    explicit InteractivityDesign(PageItem& item) : InteractivityDelegate(item) {
        if (item.getDTO()->is<DTOSpriteAnchorPoint>())
            setOnTouchMove(std::make_unique<DragAnchorPoint>(item));
        else
            setOnTouchMove(std::make_unique<DragDesign>(item));
    }

    bool touchBegan(const engine::Touch& touch) override {
        const Point world = touch.getLocation();
        if (dragging || !isUnder(owner, world) || !canDrag(owner, world)) return false;
        if (!owner.getDTO()->is<DTOSpriteAnchorPoint>())
            PMEventController::EmitPageItemSelected(owner.getDTO());
        onTouchMove->onTouchBegan(touch);
        return dragging = true;
    }
    void touchMoved(const engine::Touch& touch) override {
        if (dragging) onTouchMove->onTouchMoved(touch);
    }
    void touchEnded(const engine::Touch& touch) override {
        if (std::exchange(dragging, false)) onTouchMove->onTouchEnded(touch);
    }
    void touchCancelled(const engine::Touch& touch) override { touchEnded(touch); }

private:
    bool dragging = false;
};

/// While it lives, only what is selected has an outline. The page may go before the picture is taken.
class WithoutBorders {
public:
    WithoutBorders() { switchTo(false); }
    WithoutBorders(const WithoutBorders&) = delete;
    ~WithoutBorders() { switchTo(shown); }

private:
    static void switchTo(bool on) {
        if (ProductMonitor::Get().getShowBorders() != on) ProductMonitor::Get().toggleShowBorders();
    }
    const bool shown = ProductMonitor::Get().getShowBorders();
};

} // namespace

std::unique_ptr<InteractivityDelegate> delegateFor(PageItem& item) {
    return std::make_unique<InteractivityDesign>(item);
}

void photograph(PageItemBlock& block, int index) {
    // It stands alone in front of the page for as long as a picture takes.
    constexpr int alone = 10000;
    constexpr float pause = 0.3f;
    block.getParent()->reorderChild(block, alone);
    auto hidden = std::make_shared<WithoutBorders>();
    block.scheduleOnce("photograph", pause, [&block, index, hidden](float) {
        const std::string name = kiv::util::safeFileName(block.getPageItemName());
        PMWindowHelper::sharedInstance().savePrintScreenAt(engine::files::fullPathBeside(
            block.getBook().getFile(), "Screenshots/" + name + "/" + std::to_string(index) + ".png"));
        block.getParent()->reorderChild(block, block.getDTO()->getDepth());
    });
}

void writeSize(ItemGroup& group) {
    auto description = group.getDTOAs<DTOItemGroup>();
    if (description->is<DTOClippingArea>()) return; // as large as it is described
    const Size size = group.getContentSize();
    const Size before{description->getContentWidth(), description->getContentHeight()};
    // It is placed by a point that lies at a part of its size.
    const Point growth{description->getAnchorX() * (size.width - before.width),
                       description->getAnchorY() * (size.height - before.height)};
    if (!before.isEmpty()) movePlace(group, group.nodeToParent()(growth) - group.nodeToParent()({0, 0}));
    description->setContentWidth(size.width);
    description->setContentHeight(size.height);
}

} // namespace pagemoor::design
