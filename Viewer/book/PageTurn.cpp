#include "DTO/book.h"
#include "DTO/book/BookPlace.h"
#include "DTO/book/DTOImagePageTransition.h"
#include "DTO/book/DTOPhotoPage.h"
#include "DTO/book/DTOScreenShotPageTransition.h"
#include "DTO/util/AssertBox.h"
#include "Viewer/book/PMProductConversion.h"
#include "Viewer/book/Page.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/book/TransitionScene.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "platform/android/PlatformSpecifics.h"
#include "services/shared/LoginHandler.h"
#include "services/shared/PMResourceManager.h"
#include "utility/Log.h"

// The one road from page to page, also into another title: refuse, leave, free, build, show.

namespace pagemoor {

namespace {

using engine::Transition;
using kiv::util::cast;
using kiv::util::make;

/// What the reader sees between two pages: the picture that the old one names, or else the title's own.
/// Empty where he goes on seeing the page that he leaves.
std::string pictureBetween(const Page* left, const std::optional<Title>& title) {
    const auto wanted = left ? left->getDTO()->getPageTransition() : nullptr;
    if (auto image = cast<DTOImagePageTransition>(wanted); image && !image->getImageTransitionFile().empty())
        return PMResourceManager::fullPathFromRelativePath(image->getImageTransitionFile());
    if (!title || (wanted && !wanted->is<DTOScreenShotPageTransition>())) return {};
    // A title that brings none may mean one of the app's.
    const std::string& name = title->record->getBookTransitionPageFile();
    for (const std::string& path :
         {engine::files::fullPathBeside(title->file, name), engine::files::fullPath(name)})
        if (engine::files::exists(path)) return path;
    return {};
}

Transition::Kind effectOf(DTOPage& page, bool forward) {
    auto wanted = page.getPageTransition();
    const std::string kind = !wanted   ? ""
                             : forward ? wanted->getForwardTransitionType()
                                       : wanted->getBackTransitionType();
    if (kind == "PAGE TURN") return forward ? Transition::PageTurnForward : Transition::PageTurnBackward;
    if (kind == "SLIDE") return forward ? Transition::SlideFromRight : Transition::SlideFromLeft;
    if (BookPlace place(page); !kind.empty())
        complainOfValue(forward ? "Forward Transition Type" : "Back Transition Type", {"PAGE TURN", "SLIDE"},
                        kind);
    return Transition::None;
}

Transition::Kind reversed(Transition::Kind effect) {
    switch (effect) {
    case Transition::PageTurnForward: return Transition::PageTurnBackward;
    case Transition::PageTurnBackward: return Transition::PageTurnForward;
    case Transition::SlideFromRight: return Transition::SlideFromLeft;
    case Transition::SlideFromLeft: return Transition::SlideFromRight;
    case Transition::None: break;
    }
    return Transition::None;
}

} // namespace

void Book::turn(PageTurn wish) {
    // --- Refuse: one change at a time, and none to nowhere
    if (changing) {
        if (currentPage && !nextTurn) nextTurn = std::move(wish);
        return;
    }
    if (!wish.title) {
        const int found = findPageToShow(wish.index);
        // Even a page that is shown once, unless others follow it.
        const bool again = wish.index == currentPageIndex;
        if (found == noPage && !again) {
            const bool exists = wish.index >= 0 && wish.index < getPageCount();
            if (exists)
                kiv::util::log::Log::WriteError("Nothing can be shown from here on: page " +
                                                std::to_string(wish.index));
            else
                complainOfIndex("page", wish.index, std::size_t(getPageCount()));
            return PlatformSpecifics::hideActivityIndicator(); // whoever wished has told the reader to wait
        }
        if (found != noPage) wish.index = found;
    }

    // --- Leave: the old page stays to the end of the frame, but nobody finds it any more
    const auto picture = pictureBetween(getCurrentPage(), wish.title);
    // Where there is no room for a page, some more tries follow, and then some for the one that was left.
    auto next = [this, wish, left = currentPageIndex, tries = 0]() mutable {
        currentPageIndex = left;
        if (++tries == 6 && !wish.title) wish = {.index = left};
        tries <= 10 || isStoreFront() ? arrive(wish) : showNothing();
        PlatformSpecifics::hideActivityIndicator();
    };
    const auto between = make<TransitionScene>(picture, std::move(next));
    changing = true;
    if (ProductMonitor::Get().getIsAutomatedTest()) PMEventControllerUnitTest::EmitLockMutex();
    PlatformSpecifics::showActivityIndicator();
    logLeaving(wish);
    currentPage = nullptr;
    engine::Director::shared().replaceScene(between);
}

/// In the next frame, when the old page is gone.
void Book::arrive(const PageTurn& wish) {
    // --- Free
    if (wish.title)
        open(*wish.title);
    else if (wish.index != currentPageIndex)
        removeAllTexturesExceptFromTemplatePage();

    // --- Build
    fitScreen(); // it may have changed its shape while there was no page
    const int index = wish.title ? currentPageIndex : wish.index;
    if (index == noPage) return showNothing();
    const int left = std::exchange(currentPageIndex, index);
    reachedFromBehind = index == left - 1 && !cast<DTOBookCover>(title.record->getDtoPage(left));
    if (!wish.behindGate && openPages.contains(left)) openPages.insert(index);
    updateOptionsForPageIndex(left, wish.way);
    const auto description = title.record->getDtoPage(index);
    auto page = makePage(description);

    // --- Show
    currentPage = page;
    page->setOptions(pageOptions);
    shownPages.insert(description->getId());
    if (cast<DTOBookCover>(description)) reachedFromBehind = false; // for what opens on it later
    Effect effect = Transition::None;
    if (index != left && !ProductMonitor::Get().getIsDesign())
        effect = wish.effect.value_or(effectOf(*page->getDTO(), index > left));
    if (index != left && wish.way != Way::Turn) history.emplace_back(left, reversed(effect));
    if (openPages.contains(index) && !openPages.contains(left)) {
        std::erase_if(history, [this](const auto& way) { return !openPages.contains(way.first); });
        while (!history.empty() && history.back().first == index) history.pop_back();
    }
    if (!isStoreFront()) logPageEvent("page_viewed", true);
    engine::Director::shared().replaceScene(page, {effect});
}

/// The page calls this at the end of its effect.
void Book::onPageStands() {
    changing = false;
    if (ProductMonitor::Get().getIsAutomatedTest()) PMEventControllerUnitTest::EmitUnlockMutex();
    if (auto next = std::exchange(nextTurn, std::nullopt)) turn(std::move(*next));
}

// --- Building

int Book::findPage(int index, int step) const {
    bool isMissing = false;
    while (index >= 0 && index < getPageCount() && !isToBeShown(index, isMissing)) index += step;
    if (isMissing) assertBox("Viewer/./pm/book/Book", "pageWithDTO", 295); // once, though all may be gone
    return index >= 0 && index < getPageCount() ? index : noPage;
}

bool Book::isToBeShown(int index, bool& isMissing) const {
    auto page = title.record->getDtoPage(index);
    if (!cast<DTOBookCover>(page) && !cast<DTOBookPage>(page)) {
        isMissing = true;
        return false;
    }
    if (ProductMonitor::Get().getIsConversion()) return true; // with all that a reader is spared
    const bool isDesign = ProductMonitor::Get().getIsDesign();
    const bool shownBefore = page->getRunOnlyOnce() && !isDesign && shownPages.contains(page->getId());
    const bool hidden =
        page->getPageAttributes()->getSkipWhenLogged() && LoginHandler::sharedInstance().isLogged();
    if (shownBefore || hidden) return false;
    return isDesign || !cast<DTOPhotoPage>(page) || PlatformSpecifics::hasCamera();
}

/// A title that has nothing left to show leads home again. Without a store front the screen stays white.
void Book::showNothing() {
    changing = false;
    if (ProductMonitor::Get().getIsConversion()) return PMProductConversion::finish();
    if (!isStoreFront()) return ProductManager::sharedInstance().returnToBookshelf();
    engine::Director::shared().replaceScene(make<TransitionScene>());
}

// --- What leads onto the road

void Book::run() {
    arrive({.index = currentPageIndex});
    if (currentPage) PlatformSpecifics::hideSplashScreen();
}

void Book::goToTitle(Title next) { turn({.title = std::move(next)}); }

void Book::goToPage(int index, Way way, bool behindGate) {
    turn({.index = index, .way = way, .behindGate = behindGate});
}

/// After the last one that can be shown the book begins again.
int Book::getNextPageIndex() const {
    for (int from : {currentPageIndex + 1, 0})
        if (const int next = findPageToShow(from); next != noPage) return next;
    return currentPageIndex;
}

void Book::goToNextPage() { turn({.index = getNextPageIndex()}); }

void Book::goToPreviousPage() {
    const int previous = findPageBefore(currentPageIndex);
    previous == noPage ? PlatformSpecifics::hideActivityIndicator() : turn({.index = previous});
}

bool Book::goBack() {
    auto isGone = [this](int index) { return findPageToShow(index) != index; };
    while (!history.empty() && isGone(history.back().first)) history.pop_back();
    if (history.empty()) return false;
    const auto [index, effect] = history.back();
    history.pop_back();
    turn({.index = index, .effect = effect});
    return true;
}

} // namespace pagemoor
