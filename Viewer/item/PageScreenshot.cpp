#include "Viewer/item/PageScreenshot.h"

#include "DTO/text/DTOTextDictionaryLang.h"
#include "DTO/util/PMUtil.h"
#include "DTO/widget/DTOParentGatePopup.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "engine/scene/Menu.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

namespace {

void collectItemsToHide(const engine::Node& node, std::vector<Ptr<PageItem>>& found) {
    // A parental gate is still visible when its right answer starts the screenshot.
    const auto* around = dynamic_cast<const PageItem*>(&node);
    const bool isGate = around && around->getDTO()->isInstanceOf<DTOParentGatePopup>();
    for (const auto& child : node.getChildren()) {
        auto item = cast<PageItem>(child);
        if (item && item->isVisible() && (isGate || item->getDTO()->getHideOnPrintScreen()))
            found.push_back(item);
        collectItemsToHide(*child, found);
    }
}

} // namespace

Rect getRectOnScreen(Rect pagePart) {
    const auto& window = PMWindowHelper::sharedInstance();
    const Size design = window.getGLDesignSize();
    pagePart = (pagePart.size.isEmpty() ? window.getPageRect() : pagePart).intersection({{}, design});
    // The page is zoomed around its centre.
    const float zoom = window.getResolutionZoomAdjustment();
    const Point middle{design.width / 2, design.height / 2};
    return {middle + (pagePart.origin - middle) * zoom, pagePart.size * zoom};
}

bool savePageScreenshot(Page& page, Rect part, bool zoomed) {
    std::vector<Ptr<PageItem>> hidden;
    collectItemsToHide(page, hidden);
    for (const auto& item : hidden) item->setVisible(false);
    const bool hasButtons = page.getMenu().isVisible();
    page.getMenu().setVisible(false);
    const bool saved =
        page.takeScreenshot(page.getBook().getFilePathForRecording(lastScreenshotFile), part, zoomed);
    page.getMenu().setVisible(hasButtons);
    for (const auto& item : hidden) item->setVisible(true);
    // Without a message, the reader would not notice that the page still shows the previous screenshot.
    if (!saved) showScreenshotError();
    return saved;
}

void showScreenshotError() {
    auto messages = RunningBook::shared().getTextDictionaryLang();
    const auto& own = messages->getBOOKSHELF_ERROR_MESSAGE();
    PMUtil::messageBox(own.empty() ? "The image could not be saved. Please try again." : own,
                       messages->getBOOKSHELF_ERROR_TITLE());
}

} // namespace pagemoor
