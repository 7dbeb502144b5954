#include "Viewer/popup/PMPopup.h"

#include "DTO/book/BookPlace.h"
#include "Viewer/book/Page.h"
#include "Viewer/popup/PMPopupWindow.h"
#include "platform/android/Analytics.h"
#include "services/shared/LoginHandler.h"

namespace pagemoor {

namespace {

constexpr float smallestScale = 0.001f;

} // namespace

PMPopup::PMPopup(Page& page, Ptr<DTOPMPopup> description, IPopupOwner* owner, Point place, Children children)
    : PageItemContainer(page, description), currentIndex(description->getOriginalPopupIndex()), owner(owner),
      closedPlace(place),
      // A popup that is built without its windows is opened later, by `openWindow`.
      state(description->getStartOpened() && children == Children::Build ? State::Open : State::Closed) {
    if (children == Children::Build) createPopup(*description);
    setPosition(place);
    if (isClosed()) setScale(description->getScaleWindow());
    setActiveItems(getChildren(), false);
}

void PMPopup::createPopup(const DTOPMPopup& description) {
    for (const auto& window : description.getPopupWindows())
        addWindow(make<PMPopupWindow>(getPage(), window, *this));
    const BookPlace place(description);
    if (!getWindowFor(currentIndex)) complainOfIndex("window", currentIndex, windows.size());
}

void PMPopup::addWindow(Ptr<PMPopupWindow> window) {
    adopt(window);
    windows.push_back(std::move(window));
}

void PMPopup::onEnter() {
    PageItemContainer::onEnter();
    for (const auto& window : windows) window->setVisible(false);
    makeCurrent(currentIndex);
    if (!currentWindow) return;
    currentWindow->setVisible(true); // a closed popup may be visible at a small size ("Scale Window")
    popupChanged();
}

// --- Windows

PMPopupWindow* PMPopup::getWindowFor(int index) const {
    if (index < 0 || std::size_t(index) >= windows.size()) return nullptr;
    auto* window = windows[std::size_t(index)].get();
    auto description = getDTOAs<DTOPMPopup>();
    const auto &loggedOn = description->getPopupLoggedOnId(), &loggedOff = description->getPopupLoggedOffId();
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

void PMPopup::makeCurrent(int index) {
    auto* window = getWindowFor(index);
    if (!window) return;
    currentWindow = window;
    auto found = std::ranges::find(windows, currentWindow);
    currentIndex = found == windows.end() ? 0 : int(found - windows.begin());
}

void PMPopup::changeCurrentPopup(int index) {
    if (!getWindowFor(index)) return complainOfIndex("window", index, windows.size());
    if (currentWindow) {
        currentWindow->closeWindow();
        putAwayCurrentWindow();
    }
    makeCurrent(index);
    currentWindow->openWindow();
    currentWindow->setVisible(true);
    popupChanged();
}

void PMPopup::putAwayCurrentWindow() {
    setActiveItems(currentWindow->getChildren(), false);
    reorderChild(*currentWindow, 0);
    currentWindow->setVisible(false);
}

void PMPopup::popupChanged() {
    if (state != State::Open) return;
    setActiveItems(currentWindow->getChildren(), true);
    reorderChild(*currentWindow, openDepth);
    currentWindow->changedWindow();
    tellOwner(&IPopupOwner::onPopupChanged);
}

// --- Opening and closing

void PMPopup::moveTo(Point place, float scale) {
    if (motion) stopAction(motion.get());
    motion =
        runToEnd(engine::spawn({engine::moveTo(moveTime, place), engine::scaleTo(moveTime, scale, scale)}));
}

void PMPopup::openWindow(float, bool behind) {
    if (state == State::Closing) closedWindow();
    if (state != State::Closed || !getWindowFor(currentIndex)) return;
    behindGate = behind;
    if (currentWindow && !currentWindow->getEventName().empty()) startPopupEvent();
    changeCurrentPopup(currentIndex);
    moveTo(getPosition(), 1);
    scheduleOnce("opened", moveTime, [this](float) { openedWindow(); });
    state = State::Open;
    tellOwner(&IPopupOwner::onPopupOpen);
    // Compatibility: existing books expect that the "Actions On Popup Open" of a window run twice.
    // `changeCurrentPopup` has already run them once.
    currentWindow->openWindow();
    forceRunActionById(getDTOAs<DTOPMPopup>()->getActionOnPopupOpen());
}

void PMPopup::openedWindow() {
    // If the page is paused, the items of the open window continue. Otherwise the reader could not press its
    // buttons.
    for (auto* item : getAllPageItems(currentWindow->getChildren()))
        if (item->isPaused()) item->resume();
    setActiveItems(currentWindow->getChildren(), true);
    tellOwner(&IPopupOwner::onPopupOpened);
    currentWindow->openedWindow();
}

void PMPopup::closeWindow() {
    if (state != State::Open || !currentWindow) return;
    if (!currentWindow->getEventName().empty()) endPopupEvent();
    unschedule("opened");
    moveTo(closedPlace, smallestScale);
    scheduleOnce("closed", moveTime, [this](float) { closedWindow(); });
    state = State::Closing;
    tellOwner(&IPopupOwner::onPopupClose);
    currentWindow->closeWindow();
    forceRunActionById(getDTOAs<DTOPMPopup>()->getActionOnPopupClose());
}

void PMPopup::closedWindow() {
    unschedule("closed");
    stopAction(motion.get());
    setPosition(closedPlace);
    setScale(smallestScale);
    state = State::Closed;
    tellOwner(&IPopupOwner::onPopupClosed);
    currentWindow->closedWindow();

    setActiveItems(getChildren(), false);
    putAwayCurrentWindow();
    makeCurrent(getDTOAs<DTOPMPopup>()->getOriginalPopupIndex());
    for (const auto& window : std::vector(windows)) window->restoreToOriginal();
}

void PMPopup::tellOwner(void (IPopupOwner::*event)()) {
    auto held = owner.hold();
    if (held) (owner.get()->*event)();
}

void PMPopup::startPopupEvent() {
    if (currentWindow->getEventName() == "parents_page_viewed")
        FlurryAnalytics::logEvent("parents_page_viewed", true);
}

void PMPopup::endPopupEvent() {
    if (currentWindow->getEventName() == "parents_page_viewed")
        FlurryAnalytics::logEvent("parents_page_end_viewed", false);
}

} // namespace pagemoor
