#include "desktop/BookApp.h"

#include "DTO/book/DynamicPageLoader.h"
#include "DTO/text/DTOText.h"
#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/page/BasePage.h"
#include "Viewer/pm/util/FileManager.h"
#include "utility/CharEncode.h"

#include <algorithm>

namespace desktop {

using pagemoor::ProductManager;

void BookApp::lowMemory() { pagemoor::DynamicPageLoader::sharedInstance().removeUnusedPages(getPageIndex()); }

std::string BookApp::getBookFile() const {
    return pagemoor::FileManager::SharedInstance().getFileAbsoluteName();
}
int BookApp::getPageIndex() const { return ProductManager::sharedInstance().getCurrentPageIndex(); }

std::vector<Item> BookApp::getItems() const {
    auto* page = ProductManager::sharedInstance().getCurrentPage();
    if (!page) return {};
    auto found = page->getAllPageItems();
    std::ranges::stable_sort(found, {}, &pagemoor::PageItem::getShowOrder);
    std::vector<Item> items;
    for (auto* item : found) {
        auto text = item->getDTOAs<pagemoor::DTOText>();
        items.push_back({item->getDTO()->getType(), item->getId(), item->getPageItemName(),
                         text ? kiv::util::CharEncode::toScreen(text->getText()) : "", item});
        if (int opacity = item->getOpacity(); opacity >= 0) items.back().opacity = opacity;
    }
    return items;
}

} // namespace desktop
