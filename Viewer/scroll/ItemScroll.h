#pragma once

#include "DTO/widget/DTOItemScroll.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/popup/IPopupItem.h"
#include "Viewer/scroll/ItemScrollBar.h"
#include "engine/scene/ScrollView.h"

namespace pagemoor {

/// A strip of items, one after the other, seen through a window. It scrolls when it is longer than that. Its
/// scroll bar lies beside the window.
class ItemScroll : public PageItemContainer, public IScrollable, public IPopupItem {
public:
    ItemScroll(Page& page, Ptr<DTOItemScroll> dto);

    // --- The strip
    using PageItemContainer::addChild;
    /// Gives a node the size of all items and, when it lies at (0, 0), a place: that one, or for (0, 0) the
    /// next in the strip.
    void addChild(Ptr<engine::Node> node, Point place);
    /// To where the item of that number belongs when all are as large as this one.
    void repositionChild(engine::Node& node, int index);
    void removeChild(engine::Node* node, bool cleanup = true) override;
    void clear();

    // --- The window on it. A hidden one cannot be touched either.
    void show() { view->setViewSize(viewSize); }
    void hide() { view->setViewSize({}); }

    // --- Along the way that it scrolls
    bool isHorizontal() const { return horizontal; }
    /// Of all items and the gaps between them.
    float getTotalItemSize() const;
    bool shouldScroll() const { return getTotalItemSize() > along(view->getViewSize()); }
    /// How far it can go.
    float getTravel() const { return shouldScroll() ? getTotalItemSize() - along(view->getViewSize()) : 0; }
    /// Goes on by hand, as far as there are items.
    void scrollBy(float way);

    void scrollBegan(const engine::Touch& touch) override;
    void scrollMoved(const engine::Touch& touch) override;
    void scrollEnded(const engine::Touch& touch) override;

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
    Point getScrolled() override { return PageItemContainer::getScrolled() + view->getContentOffset(); }
    bool forwardsDrags() const override;

private:
    /// Clips the strip, but not what else the item has.
    struct Window : engine::ScrollView, ClippingOwner {
        using ScrollView::ScrollView;
        bool checkIfIsInsideVisibleArea(Point world) override;
    };

    float along(Size size) const { return horizontal ? size.width : size.height; }
    float along(Point p) const { return horizontal ? p.x : p.y; }
    Point wayOf(float length) const { return horizontal ? Point{length, 0} : Point{0, length}; }
    void resize(engine::Node& node) const;
    /// Answers the next place in the strip: to the right of the others, or below them.
    Point makeRoom(const engine::Node& node);
    void updateContentSize();
    /// Where the strip is, or was before a finger pulled it past its end.
    float getOffset() const;

    Size viewSize;
    int itemWidth, itemHeight; ///< -1 for each item's own
    float itemOffset;
    bool horizontal;
    Ptr<Window> view;
    Ptr<ItemScrollBar> scrollBar;
    float lastOffset = 0; ///< of the strip in the last frame
};

} // namespace pagemoor
