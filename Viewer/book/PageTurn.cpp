#include "DTO/book.h"
#include "DTO/book/DTOImagePageTransition.h"
#include "DTO/book/DTOPhotoPage.h"
#include "DTO/book/DTOScreenShotPageTransition.h"
#include "DTO/book/ErrorContext.h"
#include "DTO/util/AssertError.h"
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

// How a page changes:
//
// 1. `goToPage`, `goToNextPage`, `goToPreviousPage`, `goBack` or `goToTitle` creates a `PageRequest` and
//    calls `changePage`.
// 2. `changePage` ignores the request if another page change is running, or if no page can be shown.
// 3. `changePage` replaces the old page with a `TransitionScene`, which shows a still image. The old page is
//    deleted at the end of the frame.
// 4. In the next frame, the `TransitionScene` calls `showRequestedPage`. This function first frees the images
//    of the old page with `removeAllTexturesExceptFromTemplatePage`.
// 5. `showRequestedPage` builds the new page with `createPage`, and passes it to the director. The director
//    shows the page with a transition effect.
// 6. When the effect has ended, the page calls `onPageShown`. If the page has requested another change during
//    the effect, this change starts now.
//
// How a book is opened and closed:
//
// 1. When the reader touches a book in the store, `BookshelfItem::decideOnClickAction` downloads the book if
//    necessary. Otherwise it calls `ProductManager::openTitle`.
// 2. `openTitle` reads the book file with `readBook`, and loads the images of the first page with
//    `preloadFirstPage`. If the book cannot be read, the store stays open.
// 3. `goToTitle` starts a page change, as described above. In step 4 of the page change, `open` replaces the
//    title and its settings.
// 4. `ProductManager::returnToBookshelf` closes the book. It opens the store front in the same way, because
//    the store front is a book too.
//
// At the start of the app there is no old page. `ProductManager::openStoreFront` opens the store front, and
// `run` shows its first page directly.

namespace pagemoor {

namespace {

using engine::Transition;
using kiv::util::cast;
using kiv::util::make;

/// Returns the path of the image that is shown between two pages. It belongs to the transition of the old
/// page, or to the title that is being opened. Returns an empty path if a screenshot of the old page is shown
/// instead.
std::string getTransitionImage(const Page* left, const std::optional<Title>& title) {
    const auto wanted = left ? left->getDTO()->getPageTransition() : nullptr;
    if (auto image = cast<DTOImagePageTransition>(wanted); image && !image->getImageTransitionFile().empty())
        return PMResourceManager::fullPathFromRelativePath(image->getImageTransitionFile());
    if (!title || (wanted && !wanted->isInstanceOf<DTOScreenShotPageTransition>())) return {};
    // If the folder of the title does not contain the image, it may be one of the app's own images.
    const std::string& name = title->bookRecord->getBookTransitionPageFile();
    for (const std::string& path :
         {engine::files::getSiblingPath(title->file, name), engine::files::getFullPath(name)})
        if (engine::files::exists(path)) return path;
    return {};
}

Transition::Kind getTransitionEffect(DTOPage& page, bool forward) {
    auto wanted = page.getPageTransition();
    const std::string kind = !wanted   ? ""
                             : forward ? wanted->getForwardTransitionType()
                                       : wanted->getBackTransitionType();
    if (kind == "PAGE TURN") return forward ? Transition::PageTurnForward : Transition::PageTurnBackward;
    if (kind == "SLIDE") return forward ? Transition::SlideFromRight : Transition::SlideFromLeft;
    if (ErrorContext place(page); !kind.empty())
        reportInvalidValue(forward ? "Forward Transition Type" : "Back Transition Type",
                           {"PAGE TURN", "SLIDE"}, kind);
    return Transition::None;
}

Transition::Kind getReverseEffect(Transition::Kind effect) {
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

void Book::changePage(PageRequest request) {
    // --- Ignore the request if another page change is running, or if no page can be shown
    if (changingPage) {
        if (currentPage && !pendingRequest) pendingRequest = std::move(request);
        return;
    }
    if (!request.titleToOpen) {
        int found = findRequestedPage(request.index);
        // If the current page may be shown only once, a reload shows the next page instead. If no later page
        // can be shown, the current page is reloaded after all.
        const bool again = request.index == currentPageIndex;
        // Many books have a link to the next page instead of a next button. If this link leads to the last
        // page of the story, and that page cannot be shown, the link opens the first page. The next button
        // does the same. This only happens if the reader has touched the current page. Otherwise a page that
        // opens the next page by itself would begin the book again and again.
        if (found == invalidPageIndex && !again && currentPage && currentPage.get()->wasTouched) {
            const bool isLinkToLastPage =
                findShowablePageFrom(request.index) != invalidPageIndex ||
                (request.index == currentPageIndex + 1 && request.index <= getLastPageIndex());
            const int first = isLinkToLastPage ? findRequestedPage(0) : currentPageIndex;
            if (first != currentPageIndex) found = first, request.beginsAgain = true;
        }
        if (found == invalidPageIndex && !again) {
            const bool exists = request.index >= 0 && request.index < getPageCount();
            if (exists)
                kiv::util::log::Log::WriteError("Neither page " + std::to_string(request.index) +
                                                " nor any later page of the story can be shown");
            else
                reportInvalidIndex("page", request.index, std::size_t(getPageCount()));
            return PlatformSpecifics::hideActivityIndicator(); // the caller may have shown the indicator
        }
        if (found != invalidPageIndex) request.index = found;
    }

    // --- Leave the old page. It exists until the end of the frame, but `getCurrentPage` no longer returns it
    const auto picture = getTransitionImage(getCurrentPage(), request.titleToOpen);
    // If the memory is not sufficient to build the new page, the transition scene calls this function again.
    // After 5 failures the old page is built instead. After 10 failures the title is closed.
    auto next = [this, request, left = currentPageIndex, tries = 0]() mutable {
        currentPageIndex = left;
        if (++tries == 6 && !request.titleToOpen) request = {.index = left};
        if (tries <= 10 || isStoreFront())
            showRequestedPage(request);
        else
            closeUnshowableTitle();
        PlatformSpecifics::hideActivityIndicator();
    };
    const auto between = make<TransitionScene>(picture, std::move(next));
    changingPage = true;
    if (ProductMonitor::Get().getIsAutomatedTest()) PMEventControllerUnitTest::EmitLockMutex();
    PlatformSpecifics::showActivityIndicator();
    logPageExit(request);
    currentPage = nullptr;
    engine::Director::shared().replaceScene(between);
}

/// Builds and shows the new page. During a page change, the transition scene calls this function one frame
/// after `changePage`, because the old page is deleted by then.
void Book::showRequestedPage(const PageRequest& request) {
    // --- Free the images of the old page, or open the next title
    if (request.titleToOpen)
        open(*request.titleToOpen);
    else if (request.index != currentPageIndex)
        removeAllTexturesExceptFromTemplatePage();

    // --- Build the new page
    updateResolutionPolicy(); // the size of the screen may have changed while there was no page
    const int index = request.titleToOpen ? currentPageIndex : request.index;
    if (index == invalidPageIndex) return closeUnshowableTitle();
    const int left = std::exchange(currentPageIndex, index);
    returnedFromNextPage = !request.beginsAgain && index < left && index == findShowablePageBefore(left) &&
                           !cast<DTOBookCover>(title.bookRecord->getDtoPage(left));
    if (!request.approvedByAdult && pagesReachedWithoutParentalGate.contains(left))
        pagesReachedWithoutParentalGate.insert(index);
    if (index != left) previousPageIndex = left, arrivalKind = request.kind;
    updatePageOptions();
    const auto record = title.bookRecord->getDtoPage(index);
    auto page = createPage(record);

    // --- Show the new page
    currentPage = page;
    page->setOptions(pageOptions);
    shownPageIds.emplace(title.file, record->getId());
    // If this page is a cover, every `PageItemBlock` that is created later must begin with its first block.
    if (cast<DTOBookCover>(record)) returnedFromNextPage = false;
    Effect effect = Transition::None;
    if (index != left && !ProductMonitor::Get().getIsDesign())
        effect = request.effect.value_or(getTransitionEffect(*page->getDTO(), index > left));
    if (index != left && request.kind != PageChangeKind::Turn)
        pageHistory.emplace_back(left, getReverseEffect(effect));
    if (pagesReachedWithoutParentalGate.contains(index) && !pagesReachedWithoutParentalGate.contains(left)) {
        std::erase_if(pageHistory, [this](const auto& entry) {
            return !pagesReachedWithoutParentalGate.contains(entry.first);
        });
        while (!pageHistory.empty() && pageHistory.back().first == index) pageHistory.pop_back();
    }
    if (!isStoreFront()) logPageEvent("page_viewed", true);
    engine::Director::shared().replaceScene(page, {effect});
}

void Book::onPageShown() {
    changingPage = false;
    if (ProductMonitor::Get().getIsAutomatedTest()) PMEventControllerUnitTest::EmitUnlockMutex();
    if (auto next = std::exchange(pendingRequest, std::nullopt)) changePage(std::move(*next));
}

// --- Pages that can be shown

int Book::findPageInDirection(int index, int step) const {
    bool isMissing = false;
    while (index >= 0 && index < getPageCount() && !canShowPage(index, isMissing)) index += step;
    // Log only one message, even if several pages are invalid.
    if (isMissing) showAssertError("Viewer/./pm/book/Book", "pageWithDTO", 295);
    return index >= 0 && index < getPageCount() ? index : invalidPageIndex;
}

/// Returns the page that is shown if the reader asks for the page `index`. This is the page itself or, if it
/// cannot be shown, a later one. A page after the story is never shown in place of a page of the story,
/// because it may be a page for adults.
int Book::findRequestedPage(int index) const {
    const int found = findShowablePageFrom(index), last = getLastPageIndex();
    return index <= last && found > last ? invalidPageIndex : found;
}

bool Book::canShowPage(int index, bool& isMissing) const {
    auto page = title.bookRecord->getDtoPage(index);
    if (!cast<DTOBookCover>(page) && !cast<DTOBookPage>(page)) {
        isMissing = true;
        return false;
    }
    if (ProductMonitor::Get().getIsConversion()) return true; // also converts pages that readers do not see
    const bool isDesign = ProductMonitor::Get().getIsDesign();
    const bool shownBefore =
        page->getRunOnlyOnce() && !isDesign && shownPageIds.contains({title.file, page->getId()});
    const bool hidden =
        page->getPageAttributes()->getSkipWhenLogged() && LoginHandler::sharedInstance().isLogged();
    if (shownBefore || hidden) return false;
    return isDesign || !cast<DTOPhotoPage>(page) || PlatformSpecifics::hasCamera();
}

/// Called if no page of the title could be shown. Returns to the store, or ends a conversion. If the title is
/// the store front itself, the screen stays white.
void Book::closeUnshowableTitle() {
    changingPage = false;
    if (ProductMonitor::Get().getIsConversion()) return PMProductConversion::finishConversion();
    if (!isStoreFront()) return ProductManager::sharedInstance().returnToBookshelf();
    engine::Director::shared().replaceScene(make<TransitionScene>());
}

// --- Functions that request a page change

void Book::run() {
    showRequestedPage({.index = currentPageIndex});
    if (currentPage) PlatformSpecifics::hideSplashScreen();
}

void Book::goToTitle(Title next) { changePage({.titleToOpen = std::move(next)}); }

void Book::goToPage(int index, PageChangeKind kind, bool approvedByAdult) {
    changePage({.index = index,
                .kind = kind,
                .approvedByAdult = approvedByAdult,
                .beginsAgain = index == 0 && kind == PageChangeKind::Jump});
}

int Book::getNextPageIndex() const {
    for (int from : {currentPageIndex + 1, 0})
        if (const int next = findRequestedPage(from); next != invalidPageIndex) return next;
    return currentPageIndex;
}

void Book::goToNextPage() {
    const int next = getNextPageIndex();
    changePage({.index = next, .beginsAgain = next < currentPageIndex});
}

void Book::goToPreviousPage() {
    const int previous = findShowablePageBefore(currentPageIndex);
    if (previous == invalidPageIndex)
        PlatformSpecifics::hideActivityIndicator();
    else
        changePage({.index = previous});
}

bool Book::goBack() {
    auto isGone = [this](int index) { return findShowablePageFrom(index) != index; };
    while (!pageHistory.empty() && isGone(pageHistory.back().first)) pageHistory.pop_back();
    if (pageHistory.empty()) return false;
    const auto [index, effect] = pageHistory.back();
    pageHistory.pop_back();
    changePage({.index = index, .effect = effect});
    return true;
}

} // namespace pagemoor
