#include "desktop/BookApp.h"

#include "DTO/item/DTOSpriteAnchorPoint.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/control/TextBox.h"
#include "Viewer/page/BasePage.h"
#include "Viewer/page/BookPage.h"
#include "Viewer/text/Text.h"

#include <algorithm>

namespace desktop {

using pagemoor::PMEventController;
using pagemoor::ProductManager;
using pagemoor::ProductMonitor;

namespace {

/// Returns the text that the reader sees on an item. Passwords are not returned.
std::string getVisibleText(const pagemoor::PageItem& item) {
    if (auto* text = dynamic_cast<const pagemoor::Text*>(&item)) return text->getText();
    if (auto* word = dynamic_cast<const pagemoor::TextWord*>(&item)) return word->getText();
    if (auto* line = dynamic_cast<const pagemoor::TextBox*>(&item))
        if (line->getEditBox().getInputFlag() == engine::InputFlag::Password) return "(secret)";
    if (auto* field = dynamic_cast<const pagemoor::IFormField*>(&item)) return field->getValue();
    return {};
}

} // namespace

std::string BookApp::getBookFile() const {
    const auto* book = ProductManager::sharedInstance().getBook();
    return book ? book->getFile() : "";
}
int BookApp::getPageIndex() const { return ProductManager::sharedInstance().getCurrentPageIndex(); }

std::vector<Item> BookApp::getItems() const {
    auto* page = ProductManager::sharedInstance().getCurrentPage();
    if (!page) return {};
    auto found = pagemoor::getAllPageItems(page->getChildren());
    std::ranges::stable_sort(found, {}, &pagemoor::PageItem::getDrawingOrder);
    std::vector<Item> items;
    for (auto* item : found)
        items.push_back({item->getDTO()->getType(), item->getId(), item->getPageItemName(),
                         getVisibleText(*item), item, item->getOpacity()});
    return items;
}

engine::Ptr<engine::Node> BookApp::findPageButton(const std::string& id) const {
    auto* page = dynamic_cast<pagemoor::BookPage*>(ProductManager::sharedInstance().getCurrentPage());
    return page ? page->findButton(id) : nullptr;
}

bool BookApp::showPage(int index) {
    const auto* book = ProductManager::sharedInstance().getBook();
    auto page = book ? book->getDTO()->getDtoPage(index) : nullptr;
    if (page) PMEventController::EmitPageChanged(page);
    return bool(page);
}

bool BookApp::selectItem(const std::string& itemId) {
    auto* page = ProductManager::sharedInstance().getCurrentPage();
    auto* item = page ? page->findItem(itemId) : nullptr;
    PMEventController::EmitPageItemSelected(item ? item->getDTO() : nullptr);
    if (!item) return false;
    // Items with a lower number receive touches first. The selected item and the items inside it therefore
    // receive the next touch even if other items cover them. In the next frame, the page numbers all items
    // again, so these numbers must then be set once more.
    const auto prefer = [item](float = 0) {
        for (auto* part : pagemoor::getAllPageItems({item}))
            if (!part->getDTO()->isInstanceOf<pagemoor::DTOSpriteAnchorPoint>()) // already in front
                part->updatePriority(-1'000'000 - int(part->getDrawingOrder()));
    };
    prefer();
    item->scheduleOnce("preferForTouches", 0, prefer);
    return true;
}

void BookApp::zoomPage(float factor) {
    if (auto* page = dynamic_cast<pagemoor::BasePage*>(ProductManager::sharedInstance().getCurrentPage()))
        page->onDesignZoomChanged(page->getDTO()->getDesignZoom() * factor);
}

void BookApp::selectNextItem() {
    const auto items = getItems();
    auto now = std::ranges::find(items, ProductMonitor::Get().getSelectedPageItemId(), &Item::id);
    // Words are skipped, because all words of a text have the same id. The marker that shows the anchor point
    // of the selected item is skipped too.
    auto next = std::find_if(now == items.end() ? items.begin() : now + 1, items.end(), [](const Item& item) {
        return item.node->isVisibleOnScreen() && !item.id.empty() && item.className != "Text Word" &&
               item.className != "Sprite Anchor Point";
    });
    selectItem(next == items.end() ? "" : next->id);
}

} // namespace desktop
