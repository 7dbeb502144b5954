#include "Viewer/window/SlideWindow.h"

#include "DTO/item/DTOSprite.h"
#include "Viewer/book/PMProductConversion.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/window/SlideButton.h"
#include "Viewer/window/SlideWindowContainer.h"
#include "platform/android/PMAudioManager.h"

namespace pagemoor {

SlideWindow::SlideWindow(Page& page, Ptr<DTOSlideWindow> record, SlideWindowContainer& container,
                         bool startsOpen)
    : PageItemContainer(page, record, startsOpen ? ItemCreation::InConstructor : ItemCreation::Later),
      container(&container), runsActionOnNextOpening(record->getRunActionOnOpenedOnFirstTime()) {
    if (record->getWindow()) {
        background = make<Sprite>(getPage(), record->getWindow());
        background->setDepth(background->getDepth() - 1);
        addChild(background, background->getDepth());
    }
    if (record->getSlideButton()) slideButton = make<SlideButton>(getPage(), record->getSlideButton(), *this);
}

SlideWindow::~SlideWindow() = default;

Ptr<SlideWindow> SlideWindow::SlideWindowWithDTO(Page& page, Ptr<DTOSlideWindow> record,
                                                 SlideWindowContainer& container, bool startsOpen) {
    auto window = make<SlideWindow>(page, std::move(record), container, startsOpen);
    if (startsOpen) {
        // The window must be at its open position before the page is drawn for the first time. The offset for
        // the screen size is added when the window enters the scene.
        window->setPosition(window->getOpenPosition() - window->getOffsetForScreenSize());
        window->open(0);
    }
    return window;
}

Point SlideWindow::getOpenPosition() const {
    auto record = getDTOAs<DTOSlideWindow>();
    return {float(record->getMoveToX()), float(record->getMoveToY())};
}

void SlideWindow::open() { open(getDTOAs<DTOSlideWindow>()->getTime()); }

void SlideWindow::open(float duration) {
    if (isScheduled(closedTimerName)) runActionOnClosed();
    state = State::Opening;
    if (auto* around = container.get()) around->setOpenWindow(this);
    if (getItems().empty()) buildItems();
    forceRunActionById(getDTOAs<DTOSlideWindow>()->getActionBeforeOpen());
    slideTo(duration, getOpenPosition());
}

void SlideWindow::close() {
    state = State::Closing;
    if (auto* around = container.get()) around->setOpenWindow(nullptr);
    slideTo(getDTOAs<DTOSlideWindow>()->getTime() / 2, getOriginalPosition());
    forceRunActionById(getDTOAs<DTOSlideWindow>()->getActionBeforeClose());
}

void SlideWindow::slideTo(float duration, Point target) {
    if (slideAction) stopAction(slideAction.get());
    // A window that does not move needs no time to slide. Otherwise two windows at the same position would
    // cover each other for this time. A window with an "Action Before Close" needs the time to close, because
    // the action may fade it out.
    if (getPosition() == target &&
        (state == State::Opening || getDTOAs<DTOSlideWindow>()->getActionBeforeClose().empty()))
        duration = 0;
    // While the window moves, its items move through the touched position. The second tap of a double tap
    // must not touch these items.
    if (duration > 0) engine::TouchDispatcher::shared().ignoreSecondTap();
    slideAction = runUnstoppableAction(engine::sequence(
        {engine::moveTo(duration, target), engine::createCallAction([this] { finishSliding(); })}));
}

void SlideWindow::setPosition(Point p) {
    PageItemContainer::setPosition(p);
    if (slideButton) slideButton->setPosition(slideButton->getPositionFor(p));
}

void SlideWindow::finishSliding() {
    if (auto* around = container.get()) around->setReadyForTouches(true);
    if (state == State::Opening)
        onOpenWindow();
    else
        onCloseWindow();
}

void SlideWindow::onOpenWindow() {
    state = State::Open;
    if (std::exchange(runsActionOnNextOpening, true))
        forceRunActionById(getDTOAs<DTOSlideWindow>()->getActionOnOpened());
}

void SlideWindow::onCloseWindow() {
    constexpr float delay = 0.2f;
    state = State::Closed;
    PMAudioManager::sharedInstance().narration.releaseAll();
    removeAllItensFromContainer();
    scheduleOnce(closedTimerName, delay, [this](float) { runActionOnClosed(); });
}

void SlideWindow::runActionOnClosed() {
    unschedule(closedTimerName);
    forceRunActionById(getDTOAs<DTOSlideWindow>()->getActionOnClosed());
}

std::vector<PageItem*> SlideWindow::getOrderedItems() {
    auto ordered = PageItemContainer::getOrderedItems();
    ordered.insert(ordered.begin(), background.get());
    return ordered;
}

void SlideWindow::applyConversion() {
    constexpr float timeToBuild = 0.1f;
    open(0);
    scheduleOnce(PMProductConversion::itemConversionTimerName, timeToBuild,
                 [this](float) { PageItemContainer::applyConversion(); });
}

} // namespace pagemoor
