#include "Viewer/item/Print.h"

#include "Viewer/item/PageItem.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "engine/scene/Menu.h"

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

Rect findOnPage(Rect part) {
    const auto& window = PMWindowHelper::sharedInstance();
    const Size design = window.getGLDesignSize();
    part = (part.size.isEmpty() ? window.getPageRect() : part).intersection({{}, design});
    // It grows from its middle.
    const float zoom = window.getResolutionZoomAdjustment();
    const Point middle{design.width / 2, design.height / 2};
    return {middle + (part.origin - middle) * zoom, part.size * zoom};
}

bool printPage(Page& page, const std::string& path, Rect part, bool zoomed) {
    std::vector<Ptr<PageItem>> hidden;
    findHidden(page, hidden);
    for (const auto& item : hidden) item->setVisible(false);
    const bool hasButtons = page.getMenu().isVisible();
    page.getMenu().setVisible(false);
    const bool saved = page.takeScreenshot(path, part, zoomed);
    page.getMenu().setVisible(hasButtons);
    for (const auto& item : hidden) item->setVisible(true);
    return saved;
}

} // namespace pagemoor
