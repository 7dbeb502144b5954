#include "Viewer/store/BookshelfContainer.h"

#include "DTO/book/BookPlace.h"
#include "DTO/util/AssertBox.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/ItemFactory.h"
#include "services/purchase/InAppPurchaseInterface.h"

#include <cmath>

namespace pagemoor {

namespace {

/// The distance by which titles can be pulled beyond an end, and the width of a page.
constexpr float margin = 100, viewWidth = 1024;
constexpr std::size_t columnsOfVertical = 6;

} // namespace

// --- Titles of a row

ScrollContainer::ScrollContainer(Page& page, Ptr<DTOScrollContainer> dto, BookshelfScroll& scroll)
    : Shelf(page, std::move(dto)), scroll(&scroll) {}

Ptr<DTOBookshelfScrollItem> ScrollContainer::getLook() const {
    return scroll ? getDTOAs<DTOScrollContainer>()->getBookShelfScrollItemTemplate() : nullptr;
}

void ScrollContainer::layOut() {
    auto& row = *scroll.get();
    auto description = getDTOAs<DTOScrollContainer>();
    const float columnWidth = description->getColumnOffset();
    const float rowHeight = float(getLook()->getItemHeight()) + description->getRowOffset();
    const std::size_t rows = std::size_t(std::max(1, row.getDTOAs<DTOBookshelfScroll>()->getRowsNumber()));
    Point last;
    BSProducts products;
    for (const auto& title : getPlaced()) {
        const std::size_t i = products.size();
        auto [column, line] = row.isHorizontal() ? std::pair{i / rows, i % rows}
                                                 : std::pair{i % columnsOfVertical, i / columnsOfVertical};
        last = {float(column) * columnWidth, -float(line) * rowHeight};
        title->setPosition(last);
        products.push_back(title->getProduct());
    }
    if (row.isHorizontal())
        row.setLimits(0, last.x + float(getLook()->getItemWidth()) + columnWidth);
    else
        row.setLimits(last.y - rowHeight, 0);
    BookshelfScrollItem::downloadStripesIfNecessary(getId());
    requestSubscriptionProducts(products);
}

ListTexts* ScrollContainer::getTexts() {
    auto* around = findParent<BookshelfContainer>();
    return around ? &around->getTexts() : nullptr;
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

BookshelfScroll::BookshelfScroll(Page& page, Ptr<DTOBookshelfScroll> description)
    : PageItemContainer(page, description), horizontal(description->getScrollType() != "Vertical"),
      circulates(description->getCirculate()), inertia(description->getEnableInertia()) {
    if (horizontal && description->getScrollType() != "Horizontal") {
        complainOfValue("Scroll Type", {"Horizontal", "Vertical"}, description->getScrollType());
        assertBox("Viewer/./pm/book/page/item/store/BookshelfScroll", "initScroll", 87);
    }
    if (!description->getScrollContainer()) return;
    content = make<ScrollContainer>(getPage(), description->getScrollContainer(), *this);
    adopt(content);
}

void BookshelfScroll::setLimits(float lowest, float highest) {
    Point place = getPosition() + content->getPosition();
    start = (horizontal ? place.x : place.y) - offset;
    low = lowest;
    high = highest;
}

float BookshelfScroll::translate(float way) {
    if (!content || (settling && !settling->isDone())) return 0;
    if (circulates) {
        circulate(way);
        return way;
    }
    // The ends of the titles on the page: before they were scrolled (`homeLow`, `homeHigh`), and now
    // (`first`, `last`).
    const float homeLow = start + low, homeHigh = start + high;
    const float first = homeLow + offset, last = homeHigh + offset;
    bool allowed;
    if (horizontal) {
        float pulled = way > 0 ? first - homeLow : homeHigh < viewWidth ? homeLow - first : viewWidth - last;
        if (pulled > 0) {
            way /= damping;
            damping += std::abs(way) * 0.05f * (1 + pulled / margin);
        } else {
            damping = 1;
        }
        allowed = way > 0                ? first + way < homeLow + margin
                  : homeHigh < viewWidth ? first + way > homeLow - margin
                                         : last + way > viewWidth - margin;
    } else {
        allowed = way < 0       ? last + way > homeHigh - margin
                  : homeLow > 0 ? last + way < homeHigh + margin
                                : first + way < margin;
    }
    if (!allowed) return 0;
    offset += way;
    content->setPosition(content->getPosition() + along(way));
    return way;
}

/// Moves the titles in a circle. Titles that leave the row at one end appear at the other end.
void BookshelfScroll::circulate(float way) {
    const float length = high - low;
    if (!(length > 0)) return;
    for (const auto& title : content->getTitles()) {
        Point place = title->getPosition();
        float& along = horizontal ? place.x : place.y;
        float inside = std::fmod(along + way - low, length);
        along = low + (inside < 0 ? inside + length : inside);
        title->setPosition(place);
    }
}

void BookshelfScroll::moveEffect() {
    if (!content || !horizontal || circulates) return;
    const float last = start + high + offset;
    float way = 0;
    if (offset > 0 || start + high < viewWidth)
        way = -offset;
    else if (last < viewWidth)
        way = viewWidth - last;
    if (way == 0) return;
    offset += way;
    glide.stop();
    settling = content->runAction(engine::moveBy(0.2f, {way, 0}));
}

// --- Touches

Point BookshelfScroll::drag(Point from, Point to) {
    const Point finger = wayInNodeSpace(from, to);
    const float way = horizontal ? finger.x : finger.y;
    glide.drag(way);
    return along(translate(way));
}

void BookshelfScroll::letGo() {
    glide.letGo(inertia ? 0.25f : 0);
    moveEffect();
}

bool BookshelfScroll::pageitemOnTouchBegan(Point point) {
    PageItemContainer::pageitemOnTouchBegan(point);
    fingerBegan(*this);
    return true;
}

void BookshelfScroll::onTouchMoved(Point point) {
    fingerMoved(*this, lastTouchPoint, point);
    PageItemContainer::onTouchMoved(point);
}

void BookshelfScroll::onTouchEnded(Point point) {
    fingerEnded(*this);
    PageItemContainer::onTouchEnded(point);
}

void BookshelfScroll::update(float dt) {
    PageItemContainer::update(dt);
    if (float way = glide.step(dt); way != 0) {
        moveEffect();
        translate(way);
    }
}

// --- Store front

BookshelfContainer::BookshelfContainer(Page& page, Ptr<DTOBookshelfContainer> description)
    : PageItemContainer(page, description),
      texts(page, description->getConnectionErrorTextId(),
            ItemFactory::sharedInstance().factoryPageItem(getPage(), description->getLoadingText())) {
    setPosition({0, 0});
    adopt(texts.getLoadingText());
    adopt(BadConnectionWarning::createWithDTO(getPage(), description->getBadConnectionWarning()));
    for (const auto& row : description->getScrolls()) {
        scrolls.push_back(make<BookshelfScroll>(getPage(), row));
        scrolls.back()->setPosition({0, 0});
        adopt(scrolls.back());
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
                              &BookshelfScrollItem::hasDownloadedIcon) > enough)
        PageItemContainer::runIdleAction();
}

} // namespace pagemoor
