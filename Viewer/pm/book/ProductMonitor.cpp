#include "Viewer/pm/book/ProductMonitor.h"

#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOPageItem.h"
#include "Viewer/pm/book/ProductManager.h"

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
    return book ? book->getPageById(pageId.empty() ? currentPageId : pageId) : nullptr;
}

int ProductMonitor::getPageIndex(const std::string& pageId) const {
    return book ? book->getCurrentIndexPageByID(pageId) : -1;
}

bool ProductMonitor::pageItemExistsOnPage(DTOPage& page, DTOPageItem& item) const {
    return page.find(item.getId()) != nullptr;
}

void ProductMonitor::onBookLanguageChanged(const std::string& code) {
    language = code;
    ProductManager::sharedInstance().setLanguage(code);
    ProductManager::sharedInstance().reloadPage();
}

void ProductMonitor::onLocaleChanged(const std::string&) { ProductManager::sharedInstance().reloadPage(); }

void ProductMonitor::onPageItemSelected(DTOPageItem* item) {
    if (book) book->setPageItemSelectedId(item ? item->getId() : "");
}

void ProductMonitor::onPageChanged(DTOPage* page) {
    if (page) currentPageId = page->getId();
}

} // namespace pagemoor
