#include "Viewer/book/ProductMonitor.h"

#include "DTO/book/DTOPage.h"
#include "DTO/book/DynamicPageLoader.h"
#include "DTO/item/DTOPageItem.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/page/BasePage.h"
#include "Viewer/page/PMWindowHelper.h"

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
    if (!book) return nullptr;
    const std::string& id = pageId.empty() ? currentPageId : pageId;
    auto page = book->getPageById(id);
    return page ? page : Ptr<DTOPage>(dynamic_cast<DTOPage*>(book->findOnImediateChildren(id, false)));
}

int ProductMonitor::getPageIndex(const std::string& pageId) const {
    const int index = book ? book->getCurrentIndexPageByID(pageId) : -1;
    return index != -1 ? index : DynamicPageLoader::sharedInstance().getPageIndex(pageId);
}

bool ProductMonitor::pageItemExistsOnPage(DTOPage& page, DTOPageItem& item) const {
    return page.find(item.getId()) != nullptr;
}

void ProductMonitor::onBookLanguageChanged(const std::string& code) {
    language = code;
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
    if (page) currentPageId = page->getId();
    selectedPageItemId.clear();
}

Ptr<DTOPageItem> ProductMonitor::getSelectedPageItem() const {
    if (selectedPageItemId.empty() || !book) return nullptr;
    auto page = getPage("");
    DTO* found = page ? page->find(selectedPageItemId) : nullptr;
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

void ProductMonitor::updateItemContainerZoom(float width, float height) {
    if (auto* page = ProductManager::sharedInstance().getCurrentPage())
        page->updateResolutionZoom(
            PMWindowHelper::sharedInstance().getResolutionZoomAdjustment(width, height));
}

namespace {

kiv::math::Point toItemsPoint(float x, float y) {
    auto* page = ProductManager::sharedInstance().getCurrentPage();
    return page ? page->convertToItemsPoint({x, y}) : kiv::math::Point{x, y};
}

} // namespace

int ProductMonitor::getDesignPositionX(float x, float y) const { return int(toItemsPoint(x, y).x); }
int ProductMonitor::getDesignPositionY(float x, float y) const { return int(toItemsPoint(x, y).y); }

kiv::math::Point ProductMonitor::convertItemsPointToWorldPoint(kiv::math::Point point) const {
    auto* page = ProductManager::sharedInstance().getCurrentPage();
    return page ? page->convertFromItemsPointToWorldPoint(point) : point;
}

} // namespace pagemoor
