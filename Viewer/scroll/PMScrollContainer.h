#pragma once

#include "DTO/widget/DTOPMScrollContainer.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/popup/IPopupItem.h"
#include "Viewer/scroll/PMScrollBar.h"

namespace pagemoor {

class PMScroll;

/// The direction in which the content moves.
enum class ETranslationDirection { Left = 1, Right = 2, Down = 3, Up = 4 };

/// A container that shows a part of its items at a time. The items are scrolled by a finger on them
/// (`PMScroll`), by a scroll bar or by actions.
class PMScrollContainer : public PageItemContainer, public ClippingOwner, public IPopupItem {
public:
    PMScrollContainer(Page& page, Ptr<DTOPMScrollContainer> record);

    // --- The items
    void addPageItem(Ptr<PageItem> item) { addItemList({std::move(item)}); }
    virtual void addItemList(const std::vector<Ptr<PageItem>>& list);
    /// Removes all items, so that other items can be added.
    void clear();
    /// Adapts the scroll limits to the size of the content.
    void resizeScrollAreaIfNecessary();
    void setItemOrder(std::vector<Ptr<PageItem>> order) { items = std::move(order); }

    // --- Scrolling
    enum class ScrollType { None, Horizontal, Vertical };
    ScrollType getScrollType() const { return scrollType; }
    /// Returns whether the item is inside a container that scrolls in `direction`. If the item itself scrolls
    /// in this direction, it must not pass its drags on to the container. Otherwise one finger would scroll
    /// both.
    static bool isInsideScrollContainer(const PageItem& item, ScrollType direction);
    /// The width of the margin around the view in which items are still drawn, in points.
    static constexpr float marginAroundView = 5;
    Size getViewSize() const { return viewSize; }
    /// Returns null if the book defines no scrolling by touch, or if the container cannot be touched.
    PMScroll* getScroll() const;
    void setScrollEnabled(bool enabled);
    bool getEnabledScroll() const;
    void setLimits();
    void setVelocity(Point pointsPerFrame);
    void stopScroll() { setVelocity({}); }
    void returnToLimits();
    void applyTranslation(Point offset);
    /// Scrolls by the width or height of the view, but not past the first or last item.
    void translateScroll(ETranslationDirection direction);
    /// Returns how far the items must scroll until the first item is in the middle of the view, and the same
    /// for the last item. The result is empty if the container does not snap to its items in this direction.
    virtual std::vector<float> getOffsetsToMiddle(ScrollType /*direction*/) const { return {}; }
    /// Starts to move all items by a distance. This replaces a movement that is still running.
    void slideItems(Point offset, float duration);
    void stopSliding() { slidingMotion = {}; }
    void moveItems(Point offset);
    /// Returns the total distance by which `moveItems` has moved the items.
    Point getScrollOffset() const { return scrollOffset; }

    // --- The scroll bar
    /// Returns how far the items must move when the scroll bar moves by `barOffset`. `barRange` is the
    /// distance between the two end positions of the scroll bar.
    Point convertTranslation(Point barOffset, Size barRange) const;
    /// Moves the scroll bar after the items have moved by `itemOffset`.
    void moveScrollBar(Point itemOffset);

    void show() { setVisible(true); }
    void hide() { setVisible(false); }

    bool checkIfIsInsideVisibleArea(Point world) override;
    std::vector<PageItem*> getOrderedItems() override;
    void update(float dt) override;
    void drawWithChildren(engine::Renderer& renderer, const Affine& parent) override;

    DragScroller* getDragScroller() override;
    /// Called when a touch that can scroll the items ends.
    virtual void onDragEnded() {}

    void onPopupClose() override { hide(); }
    void restoreToOriginal() override { hide(); }
    void onPopupOpened() override { show(); }
    void onPopupChanged() override { show(); }

protected:
    bool scrollsByDrags() const override { return getScroll(); }
    /// A drag that begins between the items can scroll an outer container that scrolls in another direction.
    bool letsContainerScroll() const override;
    /// A drag that begins on an item in this container never scrolls an outer container.
    bool preventsOuterScrolling() const override { return true; }

private:
    Size viewSize;
    Point scrollOffset;
    ScrollType scrollType;
    Ptr<PMScrollBar> scrollBar;
    /// The remaining part of the current movement.
    struct SlidingMotion {
        Point remainingOffset;
        float remainingSeconds = 0;
    } slidingMotion;
};

} // namespace pagemoor
