#include "Viewer/book/ProductManager.h"

#include "DTO/item/DTOPageItem.h"
#include "Viewer/book/Page.h"
#include "Viewer/book/PagePreloading.h"
#include "Viewer/book/TransitionScene.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"
#include "engine/system/Files.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"
#include "services/download/DownloadManager.h"

namespace pagemoor {

using kiv::util::cast;
using kiv::util::make;

ProductManager& ProductManager::sharedInstance() {
    static ProductManager manager;
    return manager;
}

// --- Books

void ProductManager::openStoreFront(const Ptr<DTOProduct>& record) {
    auto own = cast<DTOBook>(record);
    if (!own) return;
    book = make<Book>();
    RunningBook::setSharedInstance(book.get());
    book->open({own, "book.plist", Title::storeFrontName, "0"});
}

void ProductManager::run() {
    if (!book) return engine::Director::shared().replaceScene(make<TransitionScene>());
    FlurryAnalytics::logEvent("bookshelf_viewed", {}, false);
    book->run();
}

void ProductManager::end() {
    RunningBook::setSharedInstance(nullptr);
    book = nullptr;
}

bool ProductManager::openTitle(const std::string& file, const std::string& name, const std::string& id) {
    // Read the new book before the current book is closed, because the reader must stay in the current book
    // if the new one cannot be read.
    auto record = book && engine::files::exists(file) ? cast<DTOBook>(readBook(file)) : nullptr;
    if (!record) return false;
    Title next{record, file, name, id};
    if (next.isStoreFront())
        preloadStoreImages();
    else if (!preloadFirstPage(*record, file))
        return false;
    book->goToTitle(std::move(next));
    return true;
}

void ProductManager::returnToBookshelf() { openTitle("book.plist", Title::storeFrontName, "0"); }

void ProductManager::keyBackClicked() {
    if (book && (book->isChangingPage() || book->goBack())) return;
    if (book && !book->isStoreFront())
        returnToBookshelf();
    else
        PlatformSpecifics::goToBackground();
}

// --- Events of the app and of authoring tools

void ProductManager::handleAppDidEnterBackground() {
    engine::TouchDispatcher::shared().cancelClaimedTouches();
    PMEventController::EmitApplicationDidEnterBackground();
    if (!book) return;
    PlatformSpecifics::handleAppDidEnterBackground();
}

void ProductManager::handleAppDidEnterForeground() {
    DownloadManager::sharedInstance().restartTimeLimits();
    PMEventController::EmitApplicationDidEnterForeground();
    if (!book) return;
    PlatformSpecifics::handleAppDidEnterForeground(book->getCurrentPage());
}

void ProductManager::onModeChanged(EMode mode) {
    if (mode == EMode::Design || mode == EMode::Execution) rebuildPage();
    auto& touches = engine::TouchDispatcher::shared();
    touches.setEnabled(true);
    // Book authors also drag items outside the page. The page is built again after each change, and the
    // author may touch the same item again at once.
    touches.setAcceptingAllTouches(mode == EMode::Design);
}

void ProductManager::onBookLanguageChanged(const std::string& code) {
    if (!book) return;
    book->setLanguage(code);
    rebuildPage();
}

void ProductManager::onBookModified(DTOProduct*) {
    if (!book) return;
    book->applySettings();
    rebuildPage();
}

/// Called when another page is selected in an authoring tool. A book that is being opened sends this event
/// too, but it has no current page yet, so the event is ignored.
void ProductManager::onPageChanged(DTOPage* page) {
    if (!getCurrentPage() || !page) return;
    const int index = book->getPageIndex(page->getId());
    if (index != book->getCurrentPageIndex() || index == 0) book->goToPage(index);
}

void ProductManager::onPageItemModified(DTOPageItem* item) {
    auto* page = getCurrentPage();
    if (page && item && item->getPage() == page->getDTO().get()) rebuildPage();
}

void ProductManager::onPageItemRemoved(const std::string& pageId, const std::string&) {
    if (auto* page = getCurrentPage(); page && page->getPageId() == pageId) rebuildPage();
}

void ProductManager::onPageItemAdded(DTOPageItem* item) { onPageItemModified(item); }
void ProductManager::onPageItemReordened(DTOPageItem* item, DTOPageItem*) { onPageItemModified(item); }
void ProductManager::onPageModified(DTOPage*) { rebuildPage(); }
void ProductManager::onBlockChanged(DTOPageItemBlock*, int) { rebuildPage(); }
void ProductManager::onResolutionChanged() { rebuildPage(); }
void ProductManager::onLocaleChanged(const std::string&) { rebuildPage(); }

void ProductManager::rebuildPage() {
    if (getCurrentPage()) book->reloadPage();
}

} // namespace pagemoor
