#include "Viewer/item/Print.h"

#include "Viewer/item/PageItem.h"

namespace pagemoor {

namespace {

void findHidden(const engine::Node& node, std::vector<Ptr<PageItem>>& found) {
    for (const auto& child : node.getChildren()) {
        auto item = cast<PageItem>(child);
        if (item && item->isVisible() && item->getDTO()->getHideOnPrintScreen()) found.push_back(item);
        findHidden(*child, found);
    }
}

} // namespace

bool printPage(Page& page, const std::string& path, Rect part) {
    std::vector<Ptr<PageItem>> hidden;
    findHidden(page, hidden);
    for (const auto& item : hidden) item->setVisible(false);
    const bool saved = page.takeScreenshot(path, part);
    for (const auto& item : hidden) item->setVisible(true);
    return saved;
}

} // namespace pagemoor
