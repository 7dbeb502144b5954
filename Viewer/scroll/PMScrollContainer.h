#pragma once

#include "DTO/widget/DTOPMScrollContainer.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/popup/IPopupItem.h"
#include "Viewer/scroll/PMScrollBar.h"

namespace pagemoor {

class PMScroll;

/// Where the content goes.
enum class ETranslationDirection { Left = 1, Right = 2, Down = 3, Up = 4 };

/// A view on items that are moved under it: by a finger, whose `PMScroll` is the container's touch behaviour,
/// by a scroll bar, or a view at a time by actions.
class PMScrollContainer : public PageItemContainer, public ClippingOwner, public IPopupItem {
public:
    PMScrollContainer(Page& page, Ptr<DTOPMScrollContainer> dto);

    // --- What is scrolled
    void addPageItem(Ptr<PageItem> item) { addItemList({std::move(item)}); }
    virtual void addItemList(const std::vector<Ptr<PageItem>>& list);
    /// Empties the container for other items.
    void clear();
    /// Lets the reader scroll as far as the items reach.
    void resizeScrollAreaIfNecessary();
    void setItemOrder(std::vector<Ptr<PageItem>> order) { items = std::move(order); }

    // --- How it scrolls
    enum class ScrollType { None, Horizontal, Vertical };
    ScrollType getScrollType() const { return scrollType; }
    /// Whether the item lies in a container that scrolls that way. What scrolls so by itself keeps its drags,
    /// or one finger would move both.
    static bool isAround(const PageItem& item, ScrollType way);
    /// How far items show beyond the view.
    static constexpr float clipMargin = 5;
    Size getViewSize() const { return viewSize; }
    /// Null when the description asks for no scrolling, and for a container that cannot be touched.
    PMScroll* getScroll() const;
    void setScrollEnabled(bool enabled);
    bool getEnabledScroll() const;
    void setLimits();
    void setVelocity(Point pointsPerFrame);
    void stopScroll() { setVelocity({}); }
    void slideHome();
    void applyTranslation(Point way);
    /// Goes on by one view, but not past the ends.
    void translateScroll(ETranslationDirection direction);
    /// Moves all items, in place of what else slides them.
    void slideItems(Point way, float duration);
    void stopSliding() { slide = {}; }

    // --- The scroll bar
    /// How far the items go when the bar goes `way`.
    Point convertTranslation(Point way, Size barRange) const;
    /// The bar follows items that went `way`.
    void moveScrollBar(Point way);

    void show() { setVisible(true); }
    void hide() { setVisible(false); }

    bool checkIfIsInsideVisibleArea(Point world) override;
    std::vector<PageItem*> getOrderedItems() override;
    void update(float dt) override;
    void visit(engine::Renderer& renderer, const Affine& parent) override;

    RowDrag* getRowDrag() override;
    /// A finger that took the items along is lifted.
    virtual void onLetGo() {}

    void onPopupClose() override { hide(); }
    void restoreToOriginal() override { hide(); }
    void onPopupOpened() override { show(); }
    void onPopupChanged() override { show(); }

protected:
    bool scrollsByDrags() const override { return getScroll(); }
    bool forwardsDrags() const override { return !isAround(*this, scrollType); }
    /// Even if it cannot scroll itself.
    bool coversAllAround() const override { return true; }

private:
    void moveItems(Point way);

    Size viewSize;
    ScrollType scrollType;
    Ptr<PMScrollBar> scrollBar;
    /// What is left of it.
    struct Slide {
        Point way;
        float seconds = 0;
    } slide;
};

} // namespace pagemoor
