#pragma once

#include "DTO/widget/DTOItemScroll.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/popup/IPopupItem.h"
#include "Viewer/scroll/ItemScrollBar.h"
#include "engine/scene/ScrollView.h"

namespace pagemoor {

/// A row or column of items that is partly visible through a window. The reader can scroll the items if they
/// do not fit into the window. The scroll bar is outside the window.
class ItemScroll : public PageItemContainer, public IScrollable, public IPopupItem {
public:
    ItemScroll(Page& page, Ptr<DTOItemScroll> record);

    // --- The items
    using PageItemContainer::addChild;
    /// Adds a node, and scales it to the size of an item. If the node has the position (0, 0), it is moved to
    /// `newPosition`. If `newPosition` is (0, 0) too, the node is placed after the last item.
    void addChild(Ptr<engine::Node> node, Point newPosition);
    /// Moves a node to the position of the item `index`. All items must have the size of this node.
    void repositionChild(engine::Node& node, int index);
    void removeChild(engine::Node* node, bool cleanup = true) override;
    void clear();

    // --- The window. While it is hidden, the items cannot be touched.
    void show() { window->setViewSize(viewSize); }
    void hide() { window->setViewSize({}); }

    // --- Scrolling
    bool isHorizontal() const { return horizontal; }
    /// Returns the length of all items and of the gaps between them.
    float getTotalItemSize() const;
    bool shouldScroll() const { return getTotalItemSize() > getLength(window->getViewSize()); }
    /// Returns the distance by which the items can be scrolled, or 0 if they fit into the window.
    float getMaxScrollOffset() const {
        return shouldScroll() ? getTotalItemSize() - getLength(window->getViewSize()) : 0;
    }
    /// Returns the part of the items that fits into the window, as a number from 0 to 1.
    float getVisibleFraction() const {
        return shouldScroll() ? getLength(window->getViewSize()) / getTotalItemSize() : 1;
    }
    /// Scrolls by a distance, at most to the first or last item.
    void scrollBy(float distance);

    void onScrollBegan(const engine::Touch& touch) override;
    void onScrollMoved(const engine::Touch& touch) override;
    void onScrollEnded(const engine::Touch& touch) override;

    bool collides(float x, float y) override;
    std::vector<PageItem*> getOrderedItems() override { return {scrollBar.get()}; }
    void onEnter() override;
    void update(float dt) override;

    void onPopupClose() override { hide(); }
    void restoreToOriginal() override { hide(); }
    void onPopupOpened() override { show(); }
    void onPopupChanged() override { show(); }

protected:
    bool scrollsByDrags() const override { return shouldScroll(); }
    Point getScrollPosition() override {
        return PageItemContainer::getScrollPosition() + window->getContentOffset();
    }
    bool letsContainerScroll() const override;

private:
    /// The window through which the items are visible. It clips the items, but not the scroll bar.
    struct Window : engine::ScrollView, ClippingOwner {
        using ScrollView::ScrollView;
        bool checkIfIsInsideVisibleArea(Point world) override;
    };

    float getLength(Size size) const { return horizontal ? size.width : size.height; }
    float getCoordinateAlongAxis(Point p) const { return horizontal ? p.x : p.y; }
    Point toOffsetAlongAxis(float length) const { return horizontal ? Point{length, 0} : Point{0, length}; }
    void resizeItem(engine::Node& node) const;
    /// Returns the position for a new item. In a column, the existing items move up to make room below them.
    Point getPositionForNewItem(const engine::Node& node);
    void updateContentSize();
    /// Returns the scroll offset, limited to the range between the first and the last item. The actual offset
    /// can be outside this range while a finger pulls the items.
    float getScrollOffset() const;

    Size viewSize;
    int itemWidth, itemHeight; ///< -1 if the items keep their own size
    float itemSpacing;
    bool horizontal;
    Ptr<Window> window;
    Ptr<ItemScrollBar> scrollBar;
    float lastScrollOffset = 0; ///< the scroll offset in the last frame
};

} // namespace pagemoor
