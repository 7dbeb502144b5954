#include "Viewer/app/TouchMovementHandler.h"

#include "Viewer/book/Page.h"
#include "Viewer/book/ProductManager.h"
#include "engine/action/Actions.h"
#include "engine/scene/Director.h"

namespace pagemoor {

namespace {

constexpr int minSwipeDistance = 100;
/// The distance after which a dragged page is turned, as a fraction of the screen width.
constexpr float turnThreshold = 0.5f;
constexpr float slideDuration = 0.2f;

Page* currentPage() { return ProductManager::sharedInstance().getCurrentPage(); }

} // namespace

TouchMovementHandler& TouchMovementHandler::sharedInstance() {
    static TouchMovementHandler handler;
    return handler;
}

void TouchMovementHandler::addTouch(const engine::Touch& touch) {
    touches.push_back(touch);
    if (enabled && pageTurnGesture == PageTurnGesture::Drag) dispatchDrag();
}

void TouchMovementHandler::TouchEndHandleMovements() {
    auto* page = currentPage();
    if (page && enabled && pageTurnGesture == PageTurnGesture::Swipe) {
        const auto way = getSwipeMovement();
        if (way == Direction::LeftToRight) dispatchSwipeLeftToRight(page->getBook());
        if (way == Direction::RightToLeft) dispatchSwipeRightToLeft(page->getBook());
    }
    dispatchDragEnd();
    touches.clear();
    enabled = true;
}

TouchMovementHandler::Direction TouchMovementHandler::getSwipeMovement() const {
    if (touches.empty()) return Direction::None;
    int way = int(touches.front().getLocation().x - touches.back().getPreviousLocation().x);
    if (way > minSwipeDistance) return Direction::RightToLeft;
    return way < -minSwipeDistance ? Direction::LeftToRight : Direction::None;
}

void TouchMovementHandler::dispatchSwipeRightToLeft(Book& book) {
    if (book.hasNextPage())
        book.goToNextPage();
    else if (book.currentPageIsLastPage())
        book.goToPage(0, Book::PageChangeKind::Jump);
}

void TouchMovementHandler::dispatchSwipeLeftToRight(Book& book) {
    if (book.hasPreviusPage()) book.goToPreviousPage();
}

void TouchMovementHandler::dispatchDrag() {
    auto* page = currentPage();
    if (!page) return;
    if (snapBackAction) page->stopAction(std::exchange(snapBackAction, nullptr).get());
    int way = int(touches.back().getLocation().x - touches.back().getPreviousLocation().x);
    page->setPositionX(page->getPosition().x + way);
}

void TouchMovementHandler::dispatchDragEnd() {
    auto* page = currentPage();
    if (!page) return;
    auto& book = page->getBook();
    const float width = engine::Director::shared().getDesignSize().width;
    const auto [x, y] = page->getPosition();
    auto slideOut = [&](float to, void (*turn)(Book&)) {
        auto turnOrReturn = [page, turn] {
            turn(page->getBook());
            if (currentPage() == page) page->setPositionX(0);
        };
        page->runAction(
            engine::sequence({engine::moveTo(slideDuration, {to, y}), engine::delay(slideDuration),
                              engine::createCallAction(turnOrReturn)}));
    };
    if ((book.hasNextPage() || book.currentPageIsLastPage()) && x < -turnThreshold * width)
        slideOut(-width, dispatchSwipeRightToLeft);
    else if (book.hasPreviusPage() && x > turnThreshold * width)
        slideOut(width, dispatchSwipeLeftToRight);
    else if (x != 0)
        snapBackAction = page->runAction(engine::moveTo(slideDuration, {0, y}));
}

} // namespace pagemoor
