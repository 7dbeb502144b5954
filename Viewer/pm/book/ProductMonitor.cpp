/*
 * Remembers the open book, its current page and the selected item, and looks up pages and items
 * for its callers. Events change this state, and a new language or locale also makes the product
 * manager reload the page. While there is no book, lookups give an empty list, null or -1.
 */
#include "Viewer/pm/book/ProductMonitor.h"

#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOPageItem.h"
#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/page/BasePage.h"

namespace pagemoor {

ProductMonitor& ProductMonitor::Get() {
    static ProductMonitor monitor;
    return monitor;
}

std::vector<Ptr<DTOTemplatePage>> ProductMonitor::getDtoTemplatePages() const {
    return book ? book->getTemplatePages() : std::vector<Ptr<DTOTemplatePage>>();
}

Ptr<DTOPage> ProductMonitor::getPageByIndex(int index) const {
    return book && index >= 0 ? book->getDtoPage(index) : nullptr;
}

Ptr<DTOPage> ProductMonitor::getPage(const std::string& pageId) const {
    // An empty id stands for the page that onPageChanged has last stored.
    return book ? book->getPageById(pageId.empty() ? currentPageId : pageId) : nullptr;
}

int ProductMonitor::getPageIndex(const std::string& pageId) const {
    return book ? book->getCurrentIndexPageByID(pageId) : -1;
}

bool ProductMonitor::pageItemExistsOnPage(DTOPage& page, DTOPageItem& item) const {
    // Items are compared by id, so another object with the same id counts as present.
    return page.find(item.getId()) != nullptr;
}

void ProductMonitor::onBookLanguageChanged(const std::string& code) {
    language = code;
    // Cleared before the reload, so the page is rebuilt with nothing selected here.
    selectedPageItemId.clear();
    ProductManager::sharedInstance().setLanguage(code);
    ProductManager::sharedInstance().reloadPage();
}

void ProductMonitor::onLocaleChanged(const std::string&) { ProductManager::sharedInstance().reloadPage(); }

void ProductMonitor::onPageItemSelected(DTOPageItem* item) {
    selectedPageItemId = item ? item->getId() : "";
    if (book) book->setPageItemSelectedId(selectedPageItemId);
}

void ProductMonitor::onPageChanged(DTOPage* page) {
    // A null page leaves the old page id in force, but the selection is dropped in either case.
    if (page) currentPageId = page->getId();
    selectedPageItemId.clear();
}

Ptr<DTOPageItem> ProductMonitor::getSelectedPageItem() const {
    if (selectedPageItemId.empty() || !book) return nullptr;
    auto page = getPage("");
    DTO* found = page ? page->find(selectedPageItemId) : nullptr;
    // The current page is searched before the whole book. A hit that is not a page item becomes
    // null through the cast.
    return dynamic_cast<DTOPageItem*>(found ? found : book->find(selectedPageItemId));
}

void ProductMonitor::setDesignZoom(float zoom) {
    if (auto* page = ProductManager::sharedInstance().getCurrentPage()) page->onDesignZoomChanged(zoom);
}

void ProductMonitor::setDesignPan(float x, float y) {
    if (auto* page = ProductManager::sharedInstance().getCurrentPage()) page->onDesignPanChangedTo({x, y});
}

void ProductMonitor::pan(float dx, float dy) {
    if (auto* page = ProductManager::sharedInstance().getCurrentPage()) page->onDesignPanChanged({dx, dy});
}

} // namespace pagemoor
