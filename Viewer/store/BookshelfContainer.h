#pragma once

#include "DTO/store/DTOBookshelfContainer.h"
#include "DTO/store/DTOBookshelfScroll.h"
#include "DTO/store/DTOScrollContainer.h"
#include "Viewer/item/DragScroller.h"
#include "Viewer/store/IUpdateable.h"
#include "Viewer/store/TitleList.h"
#include "engine/scene/InertialMotion.h"

/// A store front with several rows of titles. The reader can scroll each row separately. The class
/// `Vuruzuzor` is another store front, which shows all titles in one grid.
namespace pagemoor {

class BookshelfScroll;

/// The titles (books) in one row of the store front.
class ScrollContainer : public TitleList, public IUpdateable {
public:
    ScrollContainer(Page& page, Ptr<DTOScrollContainer> record, BookshelfScroll& scroll);

    bool wasTouched() override;
    /// Called by an action of the book. Updates the ribbons on the icons of all titles.
    void updateItem() override;
    /// Requests the current prices of `products` from the billing service.
    void requestSubscriptionProducts(const BSProducts& products);

protected:
    Ptr<DTOBookshelfScrollItem> getTitleTemplate() const override;
    PageItemContainer& getTitleContainer() override { return *this; }
    void positionTitles() override;
    StatusTexts* getStatusTexts() override;

private:
    WeakPtr<BookshelfScroll> scroll;
};

/// A row or a column of titles that the reader can scroll. The reader can pull a row a little beyond its end.
/// The row then moves less than the finger, and returns when the finger is lifted.
///
/// Compatibility: a column that is pulled beyond its end moves as far as the finger, and does not return.
/// Existing books expect this.
class BookshelfScroll : public PageItemContainer, public DragScroller {
public:
    BookshelfScroll(Page& page, Ptr<DTOBookshelfScroll> record);

    bool isHorizontal() const { return horizontal; }
    /// Returns null if the book defines no "Scroll Container".
    ScrollContainer* getContent() const { return content.get(); }
    /// Sets the positions where the titles begin and end in the scrolling direction. They are relative to the
    /// `ScrollContainer`.
    void setTitlePositionRange(float min, float max);

    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool pageitemOnTouchBegan(Point point) override;
    void update(float dt) override;

    DragScroller* getDragScroller() override { return this; }
    bool isFree() const override { return !inertialMotion.isDragged(); }
    bool scrollsHorizontally() const override { return horizontal; }
    bool scrollsVertically() const override { return !horizontal; }

protected:
    bool scrollsByDrags() const override { return true; }

private:
    void beginDrag() override { inertialMotion.beginDrag(); }
    Point scrollWithFinger(Point from, Point to) override;
    void endDrag(bool wasDragged) override;
    void cancelDrag() override { inertialMotion.endDrag(0); }
    /// Scrolls the titles by `distance`, or by less if a row is already pulled beyond its end. Returns the
    /// distance by which the titles have moved.
    float scrollBy(float distance);
    void circulate(float distance);
    Point toOffsetAlongAxis(float distance) const {
        return horizontal ? Point{distance, 0} : Point{0, distance};
    }
    /// If a row is pulled beyond its end, starts the animation that moves the row back.
    void moveEffect();

    Ptr<ScrollContainer> content; ///< null if the book defines no "Scroll Container"
    bool horizontal, wrapsAround, hasInertia;
    float minTitlePosition = 0, maxTitlePosition = 0;
    float unscrolledPosition = 0; ///< the position of the `ScrollContainer` on the page if it is not scrolled
    float scrollOffset = 0;       ///< the distance by which scrolling has moved `content`
    /// While a row is pulled beyond its end, the movement of the finger is divided by this number.
    float damping = 1;
    Ptr<engine::Action> snapBackAction; ///< the animation that returns the titles after a pull beyond the end
    engine::InertialMotion<float> inertialMotion;
};

/// A store front that consists of several rows of titles.
class BookshelfContainer : public PageItemContainer {
public:
    BookshelfContainer(Page& page, Ptr<DTOBookshelfContainer> record);

    StatusTexts& getStatusTexts() { return statusTexts; }
    /// Changes the drawing order of a row among the other rows.
    void setreorder(BookshelfScroll& row, int depth) { reorderChild(row, depth); }
    /// Changes the drawing order of the whole store front among the other items of the page.
    void reorderContainer(int depth);
    bool wasTouched() override;
    /// Runs the action that attracts the reader's attention ("Action On Idle Id"), but only if more than
    /// three icons in the first row were downloaded while the page was open.
    void runIdleAction() override;

private:
    std::vector<Ptr<BookshelfScroll>> scrolls;
    StatusTexts statusTexts;
};

} // namespace pagemoor
