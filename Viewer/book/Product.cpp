/*
 * Keeps the reader's choices and the page flags for the open book, answers questions about its
 * texts and languages, and reports page views and changes of settings. The book itself is not
 * stored here but fetched from ProductMonitor on each use, so the methods cope with there being
 * none. Several methods compare a target index with currentPageIndex, and therefore have to run
 * while that still names the page being left.
 */
#include "Viewer/book/Product.h"

#include "DTO/book/DTOPage.h"
#include "DTO/items.h"
#include "DTO/texts.h"
#include "DTO/widgets.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/book/TransitionScene.h"
#include "Viewer/media/Video.h"
#include "Viewer/page/BasePage.h"
#include "Viewer/page/BookPage.h"
#include "engine/Services.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/Log.h"

namespace pagemoor {

// If ProductMonitor has no book yet, the language chosen here is EN-US, whatever the device uses.
Product::Product() { setDefaultLanguage(); }
Product::~Product() = default;

Ptr<DTOProduct> Product::getDTOProduct() const { return ProductMonitor::Get().getBook(); }

int Product::getPageCount() const {
    auto book = getDTOProduct();
    return book ? book->getPagesSize() : 0;
}

// --- Pages

void Product::updateOptionsForPageIndex(int index, bool fromNavigationItem) {
    // With initialStoryIndex 3, a navigation item on page 1 that leads to special page 5 sets
    // specialPage. The same jump from page 4 does not, because the story has already begun by
    // then.
    bool special = std::ranges::find(specialPages, index) != specialPages.end();
    pageOptions.beforeStory = index < initialStoryIndex;
    pageOptions.specialPage =
        fromNavigationItem && special && index != initialStoryIndex && currentPageIndex < initialStoryIndex;
    // Reaching the last page straight from a page before the story does not count as the end of
    // the story.
    pageOptions.lastPage = index == lastPageIndex && currentPageIndex >= initialStoryIndex;
}

// The difference is target minus current: from page 4, target 5 gives Next, 3 gives Previous and 9
// gives Other.
void Product::setPageStatus(int targetIndex) {
    switch (targetIndex - currentPageIndex) {
    case 1: pageStatus = PageStatus::Next; break;
    case 0: pageStatus = PageStatus::Same; break;
    case -1: pageStatus = PageStatus::Previous; break;
    default: pageStatus = PageStatus::Other;
    }
    // This comes last because leaving a cover overrides whatever the distance gave.
    if (dynamic_cast<BookCover*>(currentPage.get())) pageStatus = PageStatus::Cover;
}

void Product::signalLoadingFinished() {
    loadingPage = false;
    PlatformSpecifics::hideActivityIndicator();
}

// --- The reader's choices

void Product::setDefaultLanguage() {
    static const std::map<std::string, std::string> ofDevice = {
        {"en", "EN-US"}, {"fr", "FR-FR"}, {"de", "DE-DE"}, {"es", "ES-MX"},
        {"hu", "HU-HU"}, {"pt", "PT-BR"}, {"el", "EL-GR"}};
    // The book's own default wins. Only if it is empty does the device decide: "pt" becomes PT-BR
    // if the book has that language, and otherwise EN-US.
    auto book = getDTOProduct();
    pageOptions.language = book ? book->getDefaultLanguage() : "";
    if (pageOptions.language.empty()) {
        auto known = ofDevice.find(engine::Services::shared().getLanguage());
        pageOptions.language =
            checkIfLanguageExistsOnProduct(known == ofDevice.end() ? "EN-US" : known->second);
    }
    kiv::util::log::Log::WriteInfo("Product::setDefaultLanguage: initial language = " + pageOptions.language);
}

std::string Product::checkIfLanguageExistsOnProduct(const std::string& code) const {
    auto book = getDTOProduct();
    // EN-US is the last resort and is returned without checking that the book contains it.
    return book && book->hasLanguage(code) ? code : "EN-US";
}

void Product::setLanguage(const std::string& code) {
    // The code is stored as given, without the check that setDefaultLanguage makes for the
    // device's language.
    pageOptions.language = code;
    FlurryAnalytics::logEvent("language_changed",
                              {{"app", ProductManager::sharedInstance().productName}, {"language", code}},
                              false);
}

void Product::setOptionsNarration(ENarration option) {
    pageOptions.narration = option;
    FlurryAnalytics::logEvent("narration_changed", {{"app", ProductManager::sharedInstance().productName}},
                              false);
}

// --- The book's settings

bool Product::hasToShowAll() const {
    auto book = getDTOProduct();
    auto frame = engine::Director::shared().getFrameSize();
    return book && book->getCurrentResolutionPolicy(frame.width, frame.height);
}

Ptr<DTOTextDictionaryLang> Product::getTextDictionaryLang() const {
    // Without a dictionary the caller gets a new, empty one instead of null.
    return textDictionary ? textDictionary->getLanguage(getLanguage())
                          : kiv::util::make<DTOTextDictionaryLang>();
}

namespace {

/// The first text in exactly this language, however deep it lies.
std::string textIn(const DTOPageItemContainer& container, const std::string& language) {
    // The contents of a slide window container lie in its windows, so these are searched in place
    // of its items.
    if (auto* windows = dynamic_cast<const DTOSlideWindowContainer*>(&container)) {
        for (const auto& window : windows->getSlideWindowsItens())
            if (auto text = textIn(*window, language); !text.empty()) return text;
        return "";
    }
    // The search goes depth first, in the order of the items. An empty text does not end it, even
    // if its language matches.
    for (const auto& item : container.getItems()) {
        std::string text;
        if (auto inner = cast<DTOPageItemContainer>(item))
            text = textIn(*inner, language);
        else if (auto own = cast<DTOText>(item); own && own->getLanguage() == language)
            text = own->getText();
        if (!text.empty()) return text;
    }
    return "";
}

} // namespace

// A narrated text directly on the page takes precedence over texts inside containers, even if it
// comes later. If a container holds "A" and a narrated text after it holds "B", the result is "B".
// Without a narrated text that fits, the first text found in a container is returned, or an empty
// string.
std::string Product::getTextStringForPage(int index) const {
    auto page = ProductMonitor::Get().getPageByIndex(index);
    std::string text;
    if (!page) return text;
    for (const auto& item : page->getItems()) {
        if (auto container = cast<DTOPageItemContainer>(item); container && text.empty())
            text = textIn(*container, getLanguage());
        auto narrated = cast<DTOTextWithNarration>(item);
        // A narrated text without a language fits every language, whereas textIn needs an exact
        // match.
        if (narrated && (narrated->getLanguage().empty() || narrated->getLanguage() == getLanguage()))
            return narrated->getText();
    }
    return text;
}

// --- The app goes and comes back

void Product::handleAppDidEnterBackground() {
    pauseOrResumeAllVideos(true);
    PlatformSpecifics::handleAppDidEnterBackground();
}

void Product::handleAppDidEnterForeground() {
    pauseOrResumeAllVideos(false);
    PlatformSpecifics::handleAppDidEnterForeground(currentPage.get());
}

void Product::pauseOrResumeAllVideos(bool pause) {
    // Between two pages there may be no current page, and then there is nothing to pause.
    if (!currentPage) return;
    for (auto* item : currentPage->getAllPageItems())
        if (auto* video = dynamic_cast<Video*>(item))
            pause ? video->hold(Video::App) : video->letGo(Video::App);
}

// --- Statistics

void Product::logBookshelfStartedEvent() { FlurryAnalytics::logEvent("bookshelf_viewed", {}, false); }

void Product::logPageEvent(const char* event, bool timed) {
    // A page that was left hears touches to the end of the frame.
    if (!currentPage) return;
    FlurryAnalytics::logEvent(event,
                              {{"app", ProductManager::sharedInstance().productName},
                               {"page_name", currentPage->getPageId()},
                               {"page_number", std::to_string(currentPageIndex)}},
                              timed);
}

void Product::logNewPageEvent() { logPageEvent("page_viewed", true); }

// Must be called before the page changes, since logPageEvent takes the name and number from the
// current page. One call can log three events: reloading page 0 gives "home", "restart" and
// "page_viewed_end".
void Product::logEndPageEvents(int targetIndex) {
    if (targetIndex == 0) logPageEvent("home", false);
    if (targetIndex == currentPageIndex) logPageEvent("restart", false);
    logPageEvent("page_viewed_end", false);
}

} // namespace pagemoor
