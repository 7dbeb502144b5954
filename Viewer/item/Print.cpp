#include "Viewer/item/Print.h"

#include "DTO/text/DTOTextDictionaryLang.h"
#include "DTO/util/PMUtil.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "engine/scene/Menu.h"
#include "services/shared/RunningBook.h"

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

bool printPage(Page& page, Rect part, bool zoomed) {
    std::vector<Ptr<PageItem>> hidden;
    findHidden(page, hidden);
    for (const auto& item : hidden) item->setVisible(false);
    const bool hasButtons = page.getMenu().isVisible();
    page.getMenu().setVisible(false);
    const bool saved = page.takeScreenshot(page.getBook().getFilePathForRecording(lastPrint), part, zoomed);
    page.getMenu().setVisible(hasButtons);
    for (const auto& item : hidden) item->setVisible(true);
    // The page would go on to show the picture before, and perhaps another child's.
    if (!saved) tellOfLostPicture();
    return saved;
}

void tellOfLostPicture() {
    auto messages = RunningBook::shared().getTextDictionaryLang();
    const auto& own = messages->getBOOKSHELF_ERROR_MESSAGE();
    PMUtil::messageBox(own.empty() ? "The camera took no picture." : own,
                       messages->getBOOKSHELF_ERROR_TITLE());
}

} // namespace pagemoor
