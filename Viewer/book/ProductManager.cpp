#include "Viewer/book/ProductManager.h"

#include "DTO/book/DTOBook.h"
#include "DTO/book/DTOPage.h"
#include "DTO/util/BookFolder.h"
#include "Viewer/book/Book.h"
#include "Viewer/book/FileManager.h"
#include "Viewer/book/PageStack.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/media/RecordingItem.h"
#include "Viewer/page/BasePage.h"
#include "Viewer/page/PMWindowHelper.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Touch.h"

namespace pagemoor {

using kiv::util::cast;
using kiv::util::make;

ProductManager& ProductManager::sharedInstance() {
    static ProductManager manager;
    return manager;
}

ProductManager::ProductManager() { RunningBook::install(this); }

// --- Books

void ProductManager::run() {
    productId = "0";
    productName = storeFront;
    setProductFolder(FileManager::SharedInstance().getFolderPath());
    product = cast<DTOBook>(ProductMonitor::Get().getBook()) ? make<Book>() : nullptr;
    if (product) {
        product->logBookshelfStartedEvent();
        return product->run();
    }
    auto& director = engine::Director::shared();
    director.setDesignResolutionSize(PMWindowHelper::sharedInstance().getGLDesignSize(),
                                     engine::ResolutionPolicy::NoBorder);
    director.runScene(Book::emptyScene());
}

bool ProductManager::openFile(const std::string& path) {
    // The book is read first: one that cannot be leaves the reader where he is.
    if (!engine::files::exists(path) || !FileManager::SharedInstance().openFile(path)) return false;
    engine::TouchDispatcher::shared().removeAllDelegates();
    return true;
}

void ProductManager::returnToBookshelf(int pageIndex) {
    productId = "0";
    productName = storeFront;
    if (openFile("book.plist") && pageIndex != 0) goToPage(pageIndex, false, true);
}

void ProductManager::onBookChanged(DTOProduct*) {
    if (product)
        product->loadBook(FileManager::SharedInstance().getFolderPath());
    else
        engine::Director::shared().replaceScene(Book::emptyScene());
}

// --- Pages

void ProductManager::goToPage(int index, bool fromNavigationItem, bool pushOnHistory) {
    if (ProductMonitor::Get().getIsAutomatedTest()) PMEventControllerUnitTest::EmitLockMutex();
    if (!product) return;
    if (pushOnHistory && index != getCurrentPageIndex())
        PageStack::sharedInstance().pushPageIndex(getCurrentPageIndex());
    product->goToPage(index, fromNavigationItem);
}

void ProductManager::goToNextPage() {
    if (ProductMonitor::Get().getIsAutomatedTest()) PMEventControllerUnitTest::EmitLockMutex();
    if (product) product->goToNextPage();
}

void ProductManager::goToPreviousPage() {
    if (product) product->goToPreviousPage();
}

void ProductManager::reloadPage() {
    if (product) product->reloadPage();
}

void ProductManager::signalLoadingFinished() {
    if (product) product->signalLoadingFinished();
}

void ProductManager::scheduleSamePage() {
    if (product) product->scheduleSamePage();
}

void ProductManager::callbackGoNextPage() {
    if (product) product->callbackGoNextPage();
}

void ProductManager::initializeNewBook() {
    if (product) product->initializeNewBook();
}

void ProductManager::deleteOldBook() {
    if (product) product->deleteOldBook();
}

void ProductManager::removeAllTexturesExceptFromTemplatePage() {
    if (product) product->removeAllTexturesExceptFromTemplatePage();
}

void ProductManager::pageFinishedLoading() {
    clearPageItemCount();
    if (ProductMonitor::Get().getIsAutomatedTest()) PMEventControllerUnitTest::EmitUnlockMutex();
}

void ProductManager::pushBackInRunnedPages(const DTOPage& page) {
    if (!findInRunnedPages(page)) runnedPages.push_back(page.getId());
}

bool ProductManager::findInRunnedPages(const DTOPage& page) const {
    return std::ranges::find(runnedPages, page.getId()) != runnedPages.end();
}

// --- Choices and settings

void ProductManager::setLanguage(const std::string& code) {
    if (product) product->setLanguage(code);
}

void ProductManager::setOptionsNarration(ENarration option) {
    if (product) product->setOptionsNarration(option);
}

std::string ProductManager::getCustomNarrationFilePath() const {
    return RecordingItem::getRecordingFilePath(getCurrentPageIndex());
}

void ProductManager::setEnablePageNavigations(bool enable) {
    if (product) product->enablePageNavigations = enable;
}

void ProductManager::setUpdateShowOrder(bool update) {
    if (product) product->updateShowOrder = update;
}

Ptr<DTOTextDictionaryLang> ProductManager::getTextDictionaryLang() const {
    return product ? product->getTextDictionaryLang() : RunningBook::getTextDictionaryLang();
}

const std::vector<std::shared_ptr<FontDefinition>>& ProductManager::getFontDefinitionsArray() const {
    static const std::vector<std::shared_ptr<FontDefinition>> none;
    return product ? product->getFontDefinitions() : none;
}

int ProductManager::takeNumberForUDID() { return product ? ++product->numberOfUDID : 0; }

// --- The app and the editor

void ProductManager::handleAppDidEnterBackground() {
    PMEventController::EmitApplicationDidEnterBackground();
    if (product) product->handleAppDidEnterBackground();
}

void ProductManager::handleAppDidEnterForeground() {
    PMEventController::EmitApplicationDidEnterForeground();
    if (product) product->handleAppDidEnterForeground();
}

void ProductManager::onModeChanged(EMode mode) {
    if (product) product->onModeChanged(mode);
    engine::TouchDispatcher::shared().setDispatchEvents(true);
}

void ProductManager::onBookModified(DTOProduct*) {
    if (product) product->onBookModified();
}

void ProductManager::onPageChanged(DTOPage* page) {
    if (product && page) product->onPageChanged(*page);
}

void ProductManager::onPageModified(DTOPage*) { goToPage(getCurrentPageIndex(), false, true); }
void ProductManager::onBlockChanged(DTOPageItemBlock*, int) { rebuildPage(); }
void ProductManager::onPageItemModified(DTOPageItem* item) {
    if (item && item->getPage() == ProductMonitor::Get().getPageByIndex(getCurrentPageIndex()).get())
        rebuildPage();
}
void ProductManager::onPageItemAdded(DTOPageItem* item) { onPageItemModified(item); }
void ProductManager::onPageItemReordened(DTOPageItem* item, DTOPageItem*) { onPageItemModified(item); }
void ProductManager::onPageItemRemoved(const std::string& pageId, const std::string&) {
    if (auto* page = getCurrentPage(); page && page->getPageId() == pageId) rebuildPage();
}
void ProductManager::onResolutionChanged() { reloadPage(); }

void ProductManager::rebuildPage() {
    if (product && getCurrentPage()) product->goToPage(getCurrentPageIndex(), false);
}

} // namespace pagemoor
