/*
 * Lets the makers of a book select, drag and photograph items on the page. Each item that can be
 * pressed gets a delegate that checks whether the finger hits it, announces it as selected and
 * passes the touch on to a drag. A node for the whole page listens for that selection, hangs a
 * mark for the anchor point on the chosen item and draws the outlines. Both sides compare ids with
 * the one that ProductMonitor holds as selected.
 */
#include "Viewer/pm/book/page/item/design/DesignMode.h"

#include "DTO/item/DTOSpriteAnchorPoint.h"
#include "DTO/motion/DTOConnectDots.h"
#include "Viewer/pm/book/ProductMonitor.h"
#include "Viewer/pm/book/page/BasePage.h"
#include "Viewer/pm/book/page/IdManager.h"
#include "Viewer/pm/book/page/item/ItemGroup.h"
#include "Viewer/pm/book/page/item/PageItemBlock.h"
#include "Viewer/pm/book/page/item/Particles.h"
#include "Viewer/pm/book/page/item/Shape.h"
#include "Viewer/pm/book/page/item/Sprite.h"
#include "Viewer/pm/book/page/item/SpriteFactory.h"
#include "Viewer/pm/book/page/item/Text/Word.h"
#include "Viewer/pm/book/page/item/design/DragDesign.h"
#include "Viewer/pm/book/page/item/popup/PMPopupDelegate.h"
#include "Viewer/pm/util/FileManager.h"
#include "Viewer/pm/util/PMWindowHelper.h"
#include "engine/Primitives.h"

namespace pagemoor::design {

namespace {

const Color4 red(255, 0, 0, 255), green(0, 255, 0, 255);

bool isSelected(const PageItem& item) {
    // Items without an id never count as selected, or all of them would match while the selected
    // id is empty.
    return !item.getId().empty() && ProductMonitor::Get().getSelectedPageItemId() == item.getId();
}

bool isParentSelected(const PageItem& item) {
    auto* parent = dynamic_cast<const PageItem*>(item.getParent());
    return parent && isSelected(*parent);
}

/// Whether the point, in the world, lies on what can be pressed of the item.
bool isUnder(PageItem& item, Point world) {
    // Hidden items and those not open to design are passed over, also when a group asks about its
    // children.
    if (!item.isShown() || !item.getDTO()->hasToFactoryInteractivityDesign()) return false;
    const Point p = item.convertToNodeSpaceAR(world);
    if (std::isnan(p.x) || std::isnan(p.y)) return false;
    // The shape is measured from the anchor point, as is p. An item without a shape gets one that
    // lasts just for this test.
    const bool hit = item.getShape() ? item.getShape()->collides(p.x, p.y)
                                     : item.createTemporaryShape()->collides(p.x, p.y);
    // Who presses something in a group means that, not the group.
    return hit && (!dynamic_cast<ItemGroup*>(&item) ||
                   std::ranges::none_of(item.getOrderedItems(),
                                        [&](PageItem* child) { return child && isUnder(*child, world); }));
}

/// Some are too large or too hidden to be dragged unless they were chosen elsewhere.
bool canDrag(PageItem& item, Point world) {
    // Groups, sprite factories, particles and items that carry a connect-the-dots game can be
    // dragged only while they are selected. Any other item can be dragged when it is selected,
    // when it is not inside a clipping, or when the finger is on its visible part.
    const bool onlySelected = dynamic_cast<ItemGroup*>(&item) || dynamic_cast<SpriteFactory*>(&item) ||
                              dynamic_cast<Particles*>(&item) ||
                              cast<DTOConnectDots>(item.getDTO()->getDtoTouchMove());
    if (onlySelected || isSelected(item)) return isSelected(item);
    return !item.isInsideClipping() || item.isTouchOnVisibleArea(world);
}

/// Selects its item and hands the finger to the drag alone: nothing that the item can do runs.
class InteractivityDesign : public InteractivityDelegate {
public:
    explicit InteractivityDesign(PageItem& item) : InteractivityDelegate(item) {
        // The mark of an anchor point needs its own drag, which changes the item under it instead
        // of the mark's description.
        if (item.getDTO()->is<DTOSpriteAnchorPoint>())
            setOnTouchMove(std::make_unique<DragAnchorPoint>(item));
        else
            setOnTouchMove(std::make_unique<DragDesign>(item));
    }

    bool touchBegan(const engine::Touch& touch) override {
        const Point world = touch.getLocation();
        // A second finger is refused while the first one drags, so the drag never gets two
        // beginnings without an end.
        if (dragging || !isUnder(owner, world) || !canDrag(owner, world)) return false;
        // Touching the mark does not select it: the selection stays with the marked item.
        // Otherwise the outlines would take the mark for the new selection and remove it in the
        // middle of its drag.
        if (!owner.getDTO()->is<DTOSpriteAnchorPoint>())
            PMEventController::EmitPageItemSelected(owner.getDTO());
        onTouchMove->onTouchBegan(touch);
        return dragging = true;
    }
    void touchMoved(const engine::Touch& touch) override {
        if (dragging) onTouchMove->onTouchMoved(touch);
    }
    void touchEnded(const engine::Touch& touch) override {
        // The flag is cleared before the drag ends, and an end without a drag does nothing.
        if (std::exchange(dragging, false)) onTouchMove->onTouchEnded(touch);
    }
    // A cancelled touch counts as an end, so the item gets its depth back and its place is still
    // written down.
    void touchCancelled(const engine::Touch& touch) override { touchEnded(touch); }

private:
    bool dragging = false;
};

/// Lies on the selected item where that turns. Books seldom bring a picture for it, so it draws itself.
class SpriteAnchorPoint : public PageItem {
public:
    SpriteAnchorPoint(Ptr<DTOPageItem> dto, PageItem& marked) : PageItem(std::move(dto), &marked) {
        setContentSize({size, size});
        setAnchorPoint({0.5f, 0.5f});
        // The mark is a child of the marked item, so it sits at that item's anchor point in the
        // item's own points. Its own anchor is its middle, which puts the centre of the cross
        // exactly there.
        setPosition(marked.getAnchorPointInPoints());
        shapeWithoutDTO();
        setVisible(true);
        setActive(true);
    }
    void draw(engine::Renderer& renderer, const Affine& toScreen) override {
        engine::primitives::circle(renderer, toScreen, {size / 2, size / 2}, size / 4, red);
        engine::primitives::line(renderer, toScreen, {0, size / 2}, {size, size / 2}, 2, red);
        engine::primitives::line(renderer, toScreen, {size / 2, 0}, {size / 2, size}, 2, red);
    }

private:
    static constexpr float size = 32;
};

class Outlines : public engine::Node, public PMEventListener {
public:
    explicit Outlines(BasePage& page) : page(page) {}

    /// A page is built anew after each change.
    void onEnter() override {
        Node::onEnter();
        // The selection outlives the page that showed it, so the new page asks for it here rather
        // than waiting for the next event.
        onPageItemSelected(ProductMonitor::Get().getSelectedPageItem().get());
    }

    // At most one mark exists: the old one goes first, even when nothing is selected now or the
    // selected id is not on the page.
    void onPageItemSelected(DTOPageItem* description) override {
        if (marker) marker->removeFromParent();
        marker = nullptr;
        auto* item = description ? findPageItem(description->getId()) : nullptr;
        if (!item) return;
        // A description without an anchor mark of its own gets a default one.
        Ptr<DTOPageItem> mark = description->getSpriteAnchorPoint();
        marker = make<SpriteAnchorPoint>(
            mark ? mark : Ptr<DTOPageItem>(DTOSpriteAnchorPoint::createDefaultDTO()), *item);
        item->addChild(marker, inFront);
        // The product is -100000000, which still fits into an int of 32 bits.
        marker->updatePriority(-inFront * inFront);
    }

    void draw(engine::Renderer& renderer, const Affine& toScreen) override {
        for (PageItem* item : page.getAllPageItems()) {
            // The mark is an item of the page as well, and as a child of the selected item it
            // would get an outline of its own.
            if (!item->isShown() || dynamic_cast<SpriteAnchorPoint*>(item)) continue;
            const bool area = dynamic_cast<ClippingArea*>(item), popup = dynamic_cast<PMPopupDelegate*>(item);
            // Selection comes before the borders: a selected clipping area is red, not green.
            // Children of a selected item are outlined too, but not their children.
            if (isSelected(*item) || isParentSelected(*item))
                drawOutline(*item, renderer, toScreen, red);
            else if (ProductMonitor::Get().getShowBorders() && (area || popup))
                drawOutline(*item, renderer, toScreen, area ? green : red);
        }
    }

private:
    static constexpr int inFront = 10000;

    void drawOutline(PageItem& item, engine::Renderer& renderer, const Affine& toScreen, Color4 color) {
        // The temporary shape must live as long as the reference to it below, so it is held here
        // and not made within the expression.
        auto temporary = item.getShape() ? nullptr : item.createTemporaryShape();
        const Shape& shape = temporary ? *temporary : *item.getShape();
        const Rect box = shape.getBox();
        const Point low = box.origin, high = low + Point{box.size.width, box.size.height};
        std::vector<Point> corners = {low, {high.x, low.y}, high, {low.x, high.y}};
        const Affine toWorld = item.nodeToWorld();
        // The box is measured from the anchor point, but nodeToWorld counts from the item's lower
        // left corner, so the anchor is added first. A box from (-50, -20) of 100 by 40 with the
        // anchor at (50, 20) gives (0, 0), (100, 0), (100, 40) and (0, 40). Turning the corners
        // one by one keeps the outline right for rotated items.
        for (Point& corner : corners) corner = toWorld(corner + item.getAnchorPointInPoints());
        // The remainder joins the last corner to the first: 3 goes to 0.
        for (std::size_t i = 0; i < corners.size(); ++i)
            engine::primitives::line(renderer, toScreen, corners[i], corners[(i + 1) % corners.size()], 2,
                                     color);
    }

    BasePage& page;
    Ptr<PageItem> marker;
};

} // namespace

std::unique_ptr<InteractivityDelegate> delegateFor(PageItem& item) {
    // Words get no delegate of their own, whatever their description allows.
    const bool pressed = item.getDTO()->hasToFactoryInteractivityDesign() && !dynamic_cast<Word*>(&item);
    return pressed ? std::make_unique<InteractivityDesign>(item) : nullptr;
}

Ptr<engine::Node> outlinesOf(BasePage& page) { return make<Outlines>(page); }

void photograph(PageItemBlock& block, int index) {
    // It stands alone in front of the page for as long as a picture takes.
    constexpr int alone = 10000;
    constexpr float pause = 0.3f;
    const bool borders = ProductMonitor::Get().getShowBorders();
    // The borders can only be toggled, so they are switched only if they were on. The callback
    // gets the same remembered value and so brings back the state from before.
    if (borders) ProductMonitor::Get().toggleShowBorders();
    block.getParent()->reorderChild(block, alone);
    // The new order and the hidden borders must be on the screen before it is saved, so the
    // picture waits for the pause. Only after saving do the borders and the depth from the
    // description come back.
    block.scheduleOnce("photograph", pause, [&block, index, borders](float) {
        const std::string file = FileManager::SharedInstance().getFolderPath() + "Screenshots/" +
                                 block.getPageItemName() + "/" + std::to_string(index) + ".png";
        PMWindowHelper::sharedInstance().savePrintScreenAt(file);
        if (borders) ProductMonitor::Get().toggleShowBorders();
        block.getParent()->reorderChild(block, block.getDTO()->getDepth());
    });
}

} // namespace pagemoor::design
