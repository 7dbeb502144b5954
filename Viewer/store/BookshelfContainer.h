#pragma once

#include "DTO/store/DTOBookshelfContainer.h"
#include "DTO/store/DTOBookshelfScroll.h"
#include "DTO/store/DTOScrollContainer.h"
#include "Viewer/item/RowDrag.h"
#include "Viewer/store/IUpdateable.h"
#include "Viewer/store/Shelf.h"
#include "engine/scene/Glide.h"

/// The store front in another form: rows of titles, each of which a finger moves by itself.
namespace pagemoor {

class BookshelfScroll;

/// The titles of a row.
class ScrollContainer : public Shelf, public IUpdateable {
public:
    ScrollContainer(Page& page, Ptr<DTOScrollContainer> dto, BookshelfScroll& scroll);

    bool wasTouched() override;
    void updateItem() override;
    /// Asks what they cost.
    void requestSubscriptionProducts(const BSProducts& products);

protected:
    Ptr<DTOBookshelfScrollItem> getLook() const override;
    PageItemContainer& getFrame() override { return *this; }
    void layOut() override;
    ListTexts* getTexts() override;

private:
    WeakPtr<BookshelfScroll> scroll;
};

/// A row, or a column, of titles. Pulled past an end a row gives way ever less, and comes back when it is let
/// go. GIVEN: a column does neither.
class BookshelfScroll : public PageItemContainer, public RowDrag {
public:
    BookshelfScroll(Page& page, Ptr<DTOBookshelfScroll> dto);

    bool isHorizontal() const { return horizontal; }
    /// Null when the description has none.
    ScrollContainer* getContent() const { return content.get(); }
    /// The titles reach from `low` to `high`, along the way in which they move.
    void setLimits(float low, float high);

    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool pageitemOnTouchBegan(Point point) override;
    void update(float dt) override;

    RowDrag* getRowDrag() override { return this; }

protected:
    bool scrollsByDrags() const override { return true; }

private:
    void hold() override { glide.hold(); }
    Point drag(Point from, Point to) override;
    void letGo() override;
    void drop() override { glide.letGo(0); }
    /// Answers how far that went.
    float translate(float way);
    void circulate(float way);
    Point along(float way) const { return horizontal ? Point{way, 0} : Point{0, way}; }
    void moveEffect();

    Ptr<ScrollContainer> content; ///< null when the description has none
    bool horizontal, circulates, inertia;
    float low = 0, high = 0;
    float start = 0;  ///< where their space begins on the page
    float offset = 0; ///< how far the titles are from where they were laid out
    float damping = 1;
    Ptr<engine::Action> settling; ///< on the way back from past an end
    engine::Glide<float> glide;
};

/// The frame around the rows.
class BookshelfContainer : public PageItemContainer {
public:
    BookshelfContainer(Page& page, Ptr<DTOBookshelfContainer> dto);

    ListTexts& getTexts() { return texts; }
    /// Moves a row in front of the others, or behind them.
    void setreorder(BookshelfScroll& row, int depth) { reorderChild(row, depth); }
    /// The same for all of it, among the items around it.
    void reorderContainer(int depth);
    bool wasTouched() override;
    /// Only when there is something to play with: some covers came while the page was open.
    void runIdleAction() override;

private:
    std::vector<Ptr<BookshelfScroll>> scrolls;
    ListTexts texts;
};

} // namespace pagemoor
