#include "Viewer/scroll/ItemScroll.h"

#include "Viewer/item/Shape.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

ItemScroll::ItemScroll(Page& page, Ptr<DTOItemScroll> record)
    : PageItemContainer(page, record),
      viewSize{float(record->getScrollWidth()), float(record->getScrollHeight())},
      itemWidth(record->getItemWidth()), itemHeight(record->getItemHeight()),
      itemSpacing(float(record->getItemOffset())),
      horizontal(PMStringUtil::ToLowerCase(record->getScrollType()) == "horizontal"),
      window(make<Window>(viewSize)) {
    window->setDirection(horizontal ? engine::ScrollView::Direction::Horizontal
                                    : engine::ScrollView::Direction::Vertical);
    addChild(window);
    // Compatibility: the content size is the size of a single item, and not of the window. The position of
    // the scroll area depends on this size, and existing books rely on it.
    setContentSize({float(std::max(0, itemWidth)), float(std::max(0, itemHeight))});
    for (const auto& item : items) addChild(item, Point());
    if (auto bar = record->getScrollBar()) {
        scrollBar = make<ItemScrollBar>(getPage(), bar, this);
        addChild(scrollBar, scrollBar->getDepth());
    }
}

void ItemScroll::onEnter() {
    PageItemContainer::onEnter();
    if (auto* box = dynamic_cast<ShapeBoundingBox*>(getShape()))
        box->setBox(viewSize, Point{viewSize.width / 2, viewSize.height / 2} - getAnchorPointInPoints());
}

// --- The items

void ItemScroll::resizeItem(engine::Node& node) const {
    Size own = node.getContentSize();
    if (own.isEmpty()) return;
    if (itemWidth != -1) node.setScaleX(float(itemWidth) / own.width);
    if (itemHeight != -1) node.setScaleY(float(itemHeight) / own.height);
    if (itemWidth != -1 && itemHeight != -1) node.setContentSize({float(itemWidth), float(itemHeight)});
}

void ItemScroll::addChild(Ptr<engine::Node> node, Point newPosition) {
    resizeItem(*node);
    if (node->getPosition() == Point())
        node->setPosition(newPosition == Point() ? getPositionForNewItem(*node) : newPosition);
    window->getContent().addChild(std::move(node));
    updateContentSize();
}

Point ItemScroll::getPositionForNewItem(const engine::Node& node) {
    const auto& strip = window->getContent().getChildren();
    if (strip.empty()) return {};
    if (horizontal) {
        const auto& last = *strip.back();
        return toOffsetAlongAxis(getCoordinateAlongAxis(last.getPosition()) +
                                 getLength(last.getContentSize()) + itemSpacing);
    }
    for (const auto& other : strip)
        other->setPosition(other->getPosition() +
                           toOffsetAlongAxis(getLength(node.getContentSize()) + itemSpacing));
    return {};
}

void ItemScroll::repositionChild(engine::Node& node, int index) {
    // The first item of a vertical strip is at the top, but the positions begin at the bottom.
    if (!horizontal) index = int(window->getContent().getChildren().size()) - 1 - index;
    node.setPosition(toOffsetAlongAxis(float(index) * (getLength(node.getContentSize()) + itemSpacing)));
}

void ItemScroll::removeChild(engine::Node* node, bool cleanup) {
    if (!node || node->getParent() != &window->getContent())
        return PageItemContainer::removeChild(node, cleanup);
    window->getContent().removeChild(node, cleanup);
    updateContentSize();
}

void ItemScroll::clear() {
    items.clear();
    window->getContent().removeAllChildren();
    updateContentSize();
}

void ItemScroll::updateContentSize() {
    Point length = toOffsetAlongAxis(getTotalItemSize());
    window->setContentSize({length.x, length.y});
    // A column that is longer than the window begins at its top.
    if (!horizontal) window->setContentOffset({0, std::min(0.0f, viewSize.height - length.y)});
    lastScrollOffset = getScrollOffset();
}

float ItemScroll::getTotalItemSize() const {
    const auto& strip = window->getContent().getChildren();
    float total = strip.empty() ? 0 : itemSpacing * float(strip.size() - 1);
    for (const auto& node : strip) total += std::trunc(getLength(node->getContentSize()));
    return total;
}

// --- Scrolling

void ItemScroll::scrollBy(float distance) {
    lastScrollOffset = std::clamp(getScrollOffset() + distance, -getMaxScrollOffset(), 0.0f);
    window->setContentOffset(toOffsetAlongAxis(lastScrollOffset));
}

float ItemScroll::getScrollOffset() const {
    return std::clamp(getCoordinateAlongAxis(window->getContentOffset()), -getMaxScrollOffset(), 0.0f);
}

bool ItemScroll::letsContainerScroll() const {
    using Way = PMScrollContainer::ScrollType;
    return !shouldScroll() ||
           !PMScrollContainer::isInsideScrollContainer(*this, horizontal ? Way::Horizontal : Way::Vertical);
}

void ItemScroll::onScrollBegan(const engine::Touch& touch) {
    if (scrollBar) scrollBar->stopSliding();
    if (shouldScroll()) window->touchBegan(touch);
}

void ItemScroll::onScrollMoved(const engine::Touch& touch) {
    if (shouldScroll()) window->touchMoved(touch);
}

void ItemScroll::onScrollEnded(const engine::Touch& touch) { window->touchEnded(touch); }

void ItemScroll::update(float dt) {
    PageItemContainer::update(dt);
    float offset = getScrollOffset(), way = offset - std::exchange(lastScrollOffset, offset);
    if (scrollBar && way != 0) scrollBar->onItemsScrolled(way);
}

bool ItemScroll::collides(float x, float y) {
    return !window->getViewSize().isEmpty() && PageItemContainer::collides(x, y);
}

bool ItemScroll::Window::checkIfIsInsideVisibleArea(Point world) {
    auto* around = findParent<ClippingOwner>();
    return Rect({}, getViewSize()).contains(convertToNodeSpace(world)) &&
           (!around || around->checkIfIsInsideVisibleArea(world));
}

} // namespace pagemoor
