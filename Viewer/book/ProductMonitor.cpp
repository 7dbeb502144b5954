/*
 * Keeps the selected item as an id and looks its record up through the open book on each request.
 * A cleared selection is passed to the book as an empty id.
 */
#include "Viewer/book/ProductMonitor.h"

#include "Viewer/book/Page.h"
#include "Viewer/book/ProductManager.h"

namespace pagemoor {

ProductMonitor& ProductMonitor::Get() {
    static ProductMonitor monitor;
    return monitor;
}

void ProductMonitor::onPageItemSelected(DTOPageItem* item) {
    selectedPageItemId = item ? item->getId() : "";
    if (auto* book = ProductManager::sharedInstance().getBook())
        book->getDTO()->setPageItemSelectedId(selectedPageItemId);
}

Ptr<DTOPageItem> ProductMonitor::getSelectedPageItem() const {
    auto* book = ProductManager::sharedInstance().getBook();
    if (selectedPageItemId.empty() || !book) return nullptr;
    auto* page = book->getCurrentPage();
    // Without a current page the whole book is searched. The cast gives null when nothing is found
    // or the record is not a page item.
    DTO* found = page ? page->getDTO()->find(selectedPageItemId) : nullptr;
    return dynamic_cast<DTOPageItem*>(found ? found : book->getDTO()->find(selectedPageItemId));
}

} // namespace pagemoor
