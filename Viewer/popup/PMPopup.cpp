#include "Viewer/popup/PMPopup.h"

#include "DTO/book/ErrorContext.h"
#include "Viewer/book/Page.h"
#include "Viewer/popup/PMPopupWindow.h"
#include "platform/android/Analytics.h"
#include "services/shared/LoginHandler.h"

namespace pagemoor {

namespace {

constexpr float closedScale = 0.001f;

} // namespace

PMPopup::PMPopup(Page& page, Ptr<DTOPMPopup> record, IPopupOwner* owner, Point place,
                 ItemCreation windowCreation)
    : PageItemContainer(page, record), currentWindowIndex(record->getOriginalPopupIndex()), owner(owner),
      closedPosition(place),
      // If the windows are created later, the popup is closed at first, even if "Start Opened" is set.
      state(record->getStartOpened() && windowCreation == ItemCreation::InConstructor ? State::Open
                                                                                      : State::Closed) {
    if (windowCreation == ItemCreation::InConstructor) createPopup(*record);
    setPosition(place);
    if (isClosed()) setScale(record->getScaleWindow());
    setActiveItems(getChildren(), false);
}

void PMPopup::createPopup(const DTOPMPopup& record) {
    for (const auto& window : record.getPopupWindows())
        addWindow(make<PMPopupWindow>(getPage(), window, *this));
    const ErrorContext place(record);
    if (!getWindowForReader(currentWindowIndex))
        reportInvalidIndex("window", currentWindowIndex, windows.size());
}

void PMPopup::addWindow(Ptr<PMPopupWindow> window) {
    addItem(window);
    windows.push_back(std::move(window));
}

void PMPopup::onEnter() {
    PageItemContainer::onEnter();
    for (const auto& window : windows) window->setVisible(false);
    setCurrentWindow(currentWindowIndex);
    if (!currentWindow) return;
    currentWindow->setVisible(true); // a closed popup may be visible at a small size ("Scale Window")
    popupChanged();
}

// --- Windows

PMPopupWindow* PMPopup::getWindowForReader(int index) const {
    if (index < 0 || std::size_t(index) >= windows.size()) return nullptr;
    auto* window = windows[std::size_t(index)].get();
    auto record = getDTOAs<DTOPMPopup>();
    const auto &loggedOn = record->getPopupLoggedOnId(), &loggedOff = record->getPopupLoggedOffId();
    if (window->getId() != loggedOn && window->getId() != loggedOff) return window;
    bool isLogged = LoginHandler::sharedInstance().isLogged();
    auto* due = dynamic_cast<PMPopupWindow*>(findItem(isLogged ? loggedOn : loggedOff));
    return due ? due : window;
}

int PMPopup::getCurrentPopupIndexBasedOnLoggedRestriction() const {
    const int original = getDTOAs<DTOPMPopup>()->getOriginalPopupIndex(), count = int(windows.size());
    if (LoginHandler::sharedInstance().isLogged()) return original;
    for (int index = original; index >= 0 && index < original + count; ++index)
        if (!windows[std::size_t(index % count)]->getDTOAs<DTOPMPopupWindow>()->getLoggedRestriction())
            return index % count;
    return original;
}

void PMPopup::setCurrentWindow(int index) {
    auto* window = getWindowForReader(index);
    if (!window) return;
    currentWindow = window;
    auto found = std::ranges::find(windows, currentWindow);
    currentWindowIndex = found == windows.end() ? 0 : int(found - windows.begin());
}

void PMPopup::changeCurrentPopup(int index) {
    if (!getWindowForReader(index)) return reportInvalidIndex("window", index, windows.size());
    if (currentWindow) {
        currentWindow->closeWindow();
        hideCurrentWindow();
    }
    setCurrentWindow(index);
    currentWindow->openWindow();
    currentWindow->setVisible(true);
    popupChanged();
}

void PMPopup::hideCurrentWindow() {
    setActiveItems(currentWindow->getChildren(), false);
    reorderChild(*currentWindow, 0);
    currentWindow->setVisible(false);
}

void PMPopup::popupChanged() {
    if (state != State::Open) return;
    setActiveItems(currentWindow->getChildren(), true);
    reorderChild(*currentWindow, frontDepth);
    currentWindow->changedWindow();
    notifyOwner(&IPopupOwner::onPopupChanged);
}

// --- Opening and closing

void PMPopup::moveTo(Point position, float scale) {
    if (moveAction) stopAction(moveAction.get());
    moveAction = runUnstoppableAction(engine::runTogether(
        {engine::moveTo(animationSeconds, position), engine::scaleTo(animationSeconds, scale, scale)}));
}

void PMPopup::openWindow(float, bool approved) {
    if (state == State::Closing) closedWindow();
    if (state != State::Closed || !getWindowForReader(currentWindowIndex)) return;
    approvedByAdult = approved;
    if (currentWindow && !currentWindow->getAnalyticsEventName().empty()) startPopupEvent();
    changeCurrentPopup(currentWindowIndex);
    moveTo(getPosition(), 1);
    scheduleOnce("opened", animationSeconds, [this](float) { openedWindow(); });
    state = State::Open;
    // A popup that opens by itself must not interrupt a game in which the reader taps quickly.
    if (auto& touches = engine::TouchDispatcher::shared(); touches.isReactingToLastRelease())
        touches.ignoreSecondTap();
    notifyOwner(&IPopupOwner::onPopupOpen);
    // Compatibility: existing books expect that the "Actions On Popup Open" of a window run twice.
    // `changeCurrentPopup` has already run them once.
    currentWindow->openWindow();
    forceRunActionById(getDTOAs<DTOPMPopup>()->getActionOnPopupOpen());
}

void PMPopup::openedWindow() {
    // If the page is paused, the items in the open window must continue. Otherwise the reader could not press
    // the buttons in the window.
    for (auto* item : getAllPageItems(currentWindow->getChildren()))
        if (item->isPaused()) item->resume();
    setActiveItems(currentWindow->getChildren(), true);
    notifyOwner(&IPopupOwner::onPopupOpened);
    currentWindow->openedWindow();
}

void PMPopup::closeWindow() {
    if (state != State::Open || !currentWindow) return;
    if (!currentWindow->getAnalyticsEventName().empty()) endPopupEvent();
    unschedule("opened");
    moveTo(closedPosition, closedScale);
    scheduleOnce("closed", animationSeconds, [this](float) { closedWindow(); });
    state = State::Closing;
    notifyOwner(&IPopupOwner::onPopupClose);
    currentWindow->closeWindow();
    forceRunActionById(getDTOAs<DTOPMPopup>()->getActionOnPopupClose());
}

void PMPopup::closedWindow() {
    unschedule("closed");
    stopAction(moveAction.get());
    setPosition(closedPosition);
    setScale(closedScale);
    state = State::Closed;
    notifyOwner(&IPopupOwner::onPopupClosed);
    currentWindow->closedWindow();

    setActiveItems(getChildren(), false);
    hideCurrentWindow();
    setCurrentWindow(getDTOAs<DTOPMPopup>()->getOriginalPopupIndex());
    for (const auto& window : std::vector(windows)) window->restoreToOriginal();
}

void PMPopup::notifyOwner(void (IPopupOwner::*event)()) {
    auto held = owner.lockAsIPtr();
    if (held) (owner.get()->*event)();
}

void PMPopup::startPopupEvent() {
    if (currentWindow->getAnalyticsEventName() == "parents_page_viewed")
        FlurryAnalytics::logEvent("parents_page_viewed", true);
}

void PMPopup::endPopupEvent() {
    if (currentWindow->getAnalyticsEventName() == "parents_page_viewed")
        FlurryAnalytics::logEvent("parents_page_end_viewed", false);
}

} // namespace pagemoor
