#include "Viewer/store/BookshelfContainer.h"

#include "DTO/book/ErrorContext.h"
#include "DTO/util/AssertError.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/ItemFactory.h"
#include "services/purchase/InAppPurchaseInterface.h"

#include <cmath>

namespace pagemoor {

namespace {

/// `maxOverscroll` is the largest distance by which the reader can pull the titles beyond their end.
/// `viewWidth` is the width of a page.
constexpr float maxOverscroll = 100, viewWidth = 1024;
constexpr std::size_t verticalScrollColumns = 6;

} // namespace

// --- Titles of a row

ScrollContainer::ScrollContainer(Page& page, Ptr<DTOScrollContainer> record, BookshelfScroll& scroll)
    : TitleList(page, std::move(record)), scroll(&scroll) {}

Ptr<DTOBookshelfScrollItem> ScrollContainer::getTitleTemplate() const {
    return scroll ? getDTOAs<DTOScrollContainer>()->getBookShelfScrollItemTemplate() : nullptr;
}

void ScrollContainer::positionTitles() {
    auto& row = *scroll.get();
    auto record = getDTOAs<DTOScrollContainer>();
    const float columnWidth = record->getColumnOffset();
    const float rowHeight = float(getTitleTemplate()->getItemHeight()) + record->getRowOffset();
    const std::size_t rows = std::size_t(std::max(1, row.getDTOAs<DTOBookshelfScroll>()->getRowsNumber()));
    Point last;
    BSProducts products;
    for (const auto& title : getShownTitles()) {
        const std::size_t i = products.size();
        auto [column, line] = row.isHorizontal()
                                  ? std::pair{i / rows, i % rows}
                                  : std::pair{i % verticalScrollColumns, i / verticalScrollColumns};
        last = {float(column) * columnWidth, -float(line) * rowHeight};
        title->setPosition(last);
        products.push_back(title->getProduct());
    }
    if (row.isHorizontal())
        row.setTitlePositionRange(0, last.x + float(getTitleTemplate()->getItemWidth()) + columnWidth);
    else
        row.setTitlePositionRange(last.y - rowHeight, 0);
    BookshelfScrollItem::downloadStripesIfNecessary(getId());
    requestSubscriptionProducts(products);
}

StatusTexts* ScrollContainer::getStatusTexts() {
    auto* around = findParent<BookshelfContainer>();
    return around ? &around->getStatusTexts() : nullptr;
}

void ScrollContainer::requestSubscriptionProducts(const BSProducts& products) {
    billing().requestProducts(products);
}

bool ScrollContainer::wasTouched() {
    return std::ranges::any_of(getTitles(), [](const auto& title) { return title->wasTouched(); });
}

void ScrollContainer::updateItem() {
    for (const auto& title : getTitles()) title->updateStripe();
}

// --- Row

BookshelfScroll::BookshelfScroll(Page& page, Ptr<DTOBookshelfScroll> record)
    : PageItemContainer(page, record), horizontal(record->getScrollType() != "Vertical"),
      wrapsAround(record->getCirculate()), hasInertia(record->getEnableInertia()) {
    if (horizontal && record->getScrollType() != "Horizontal") {
        reportInvalidValue("Scroll Type", {"Horizontal", "Vertical"}, record->getScrollType());
        showAssertError("Viewer/./pm/book/page/item/store/BookshelfScroll", "initScroll", 87);
    }
    if (!record->getScrollContainer()) return;
    content = make<ScrollContainer>(getPage(), record->getScrollContainer(), *this);
    addItem(content);
}

void BookshelfScroll::setTitlePositionRange(float min, float max) {
    Point place = getPosition() + content->getPosition();
    unscrolledPosition = (horizontal ? place.x : place.y) - scrollOffset;
    minTitlePosition = min;
    maxTitlePosition = max;
}

float BookshelfScroll::scrollBy(float distance) {
    if (!content || (snapBackAction && !snapBackAction->isDone())) return 0;
    if (wrapsAround) {
        circulate(distance);
        return distance;
    }
    // `first` and `last` are the current positions on the page where the titles begin and end.
    // `unscrolledFirst` and `unscrolledLast` are the same positions before the titles were scrolled.
    const float unscrolledFirst = unscrolledPosition + minTitlePosition,
                unscrolledLast = unscrolledPosition + maxTitlePosition;
    const float first = unscrolledFirst + scrollOffset, last = unscrolledLast + scrollOffset;
    bool allowed;
    if (horizontal) {
        float pulled = distance > 0                 ? first - unscrolledFirst
                       : unscrolledLast < viewWidth ? unscrolledFirst - first
                                                    : viewWidth - last;
        if (pulled > 0) {
            distance /= damping;
            damping += std::abs(distance) * 0.05f * (1 + pulled / maxOverscroll);
        } else {
            damping = 1;
        }
        allowed = distance > 0                 ? first + distance < unscrolledFirst + maxOverscroll
                  : unscrolledLast < viewWidth ? first + distance > unscrolledFirst - maxOverscroll
                                               : last + distance > viewWidth - maxOverscroll;
    } else {
        allowed = distance < 0          ? last + distance > unscrolledLast - maxOverscroll
                  : unscrolledFirst > 0 ? last + distance < unscrolledLast + maxOverscroll
                                        : first + distance < maxOverscroll;
    }
    if (!allowed) return 0;
    scrollOffset += distance;
    content->setPosition(content->getPosition() + toOffsetAlongAxis(distance));
    return distance;
}

/// Scrolls a list of titles that has no end. Titles that leave the list at one end appear again at the other
/// end.
void BookshelfScroll::circulate(float distance) {
    const float length = maxTitlePosition - minTitlePosition;
    if (!(length > 0)) return;
    for (const auto& title : content->getTitles()) {
        Point place = title->getPosition();
        float& along = horizontal ? place.x : place.y;
        float inside = std::fmod(along + distance - minTitlePosition, length);
        along = minTitlePosition + (inside < 0 ? inside + length : inside);
        title->setPosition(place);
    }
}

void BookshelfScroll::moveEffect() {
    if (!content || !horizontal || wrapsAround) return;
    const float last = unscrolledPosition + maxTitlePosition + scrollOffset;
    float way = 0;
    if (scrollOffset > 0 || unscrolledPosition + maxTitlePosition < viewWidth)
        way = -scrollOffset;
    else if (last < viewWidth)
        way = viewWidth - last;
    if (way == 0) return;
    scrollOffset += way;
    inertialMotion.stop();
    snapBackAction = content->runAction(engine::moveBy(0.2f, {way, 0}));
}

// --- Touches

Point BookshelfScroll::scrollWithFinger(Point from, Point to) {
    const Point finger = convertOffsetToNodeSpace(from, to);
    const float way = horizontal ? finger.x : finger.y;
    inertialMotion.moveWithFinger(way);
    return toOffsetAlongAxis(scrollBy(way));
}

void BookshelfScroll::endDrag(bool wasDragged) {
    inertialMotion.endDrag(hasInertia && wasDragged ? 0.25f : 0);
    moveEffect();
}

bool BookshelfScroll::pageitemOnTouchBegan(Point point) {
    PageItemContainer::pageitemOnTouchBegan(point);
    onFingerDown(*this);
    return true;
}

void BookshelfScroll::onTouchMoved(Point point) {
    onFingerMoved(*this, lastFingerPosition, point);
    PageItemContainer::onTouchMoved(point);
}

void BookshelfScroll::onTouchEnded(Point point) {
    onFingerLifted(*this);
    PageItemContainer::onTouchEnded(point);
}

void BookshelfScroll::update(float dt) {
    PageItemContainer::update(dt);
    if (float way = inertialMotion.step(dt); way != 0) {
        moveEffect();
        scrollBy(way);
    }
}

// --- Store front

BookshelfContainer::BookshelfContainer(Page& page, Ptr<DTOBookshelfContainer> record)
    : PageItemContainer(page, record),
      statusTexts(page, record->getConnectionErrorTextId(),
                  ItemFactory::sharedInstance().factoryPageItem(getPage(), record->getLoadingText())) {
    setPosition({0, 0});
    addItem(statusTexts.getLoadingText());
    addItem(BadConnectionWarning::createWithDTO(getPage(), record->getBadConnectionWarning()));
    for (const auto& row : record->getScrolls()) {
        scrolls.push_back(make<BookshelfScroll>(getPage(), row));
        scrolls.back()->setPosition({0, 0});
        addItem(scrolls.back());
    }
}

void BookshelfContainer::reorderContainer(int depth) {
    if (getParent()) setDepth(depth, *getParent());
}

bool BookshelfContainer::wasTouched() {
    return std::ranges::any_of(scrolls, [](const auto& row) {
        return row->wasTouched() || (row->getContent() && row->getContent()->wasTouched());
    });
}

void BookshelfContainer::runIdleAction() {
    constexpr auto enough = 3;
    if (scrolls.empty() || !scrolls.front()->getContent()) return;
    if (std::ranges::count_if(scrolls.front()->getContent()->getTitles(),
                              &BookshelfScrollItem::isIconNewlyDownloaded) > enough)
        PageItemContainer::runIdleAction();
}

} // namespace pagemoor
