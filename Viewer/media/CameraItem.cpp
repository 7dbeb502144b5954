#include "Viewer/media/CameraItem.h"

#include "DTO/book/BookPlace.h"
#include "Viewer/book/Page.h"
#include "Viewer/media/CameraView.h"

namespace pagemoor {

void CameraItem::onExit() {
    follow(false);
    PageItem::onExit();
}

void CameraItem::update(float dt) {
    PageItem::update(dt);
    follow(isSeen());
}

CameraItem* CameraItem::findOther() const {
    for (PageItem* item : getAllPageItems(getPage().getChildren()))
        if (auto* other = dynamic_cast<CameraItem*>(item); other && other != this && other->page)
            return other;
    return nullptr;
}

void CameraItem::follow(bool seen) {
    if (seen == (page != nullptr)) return;
    if (seen) {
        page = findParent<Page>();
        if (!page) return;
        const auto* other = findOther();
        pageOpacity = other ? other->pageOpacity : page->getCameraLayer().getOpacity();
        const BookPlace place(*dto);
        CameraView::letThrough(*page);
        startCamera(*page);
    } else {
        stopCamera();
        auto* other = findOther();
        if (!other) {
            page->setLayerOpacity(pageOpacity);
        } else if (page->isRunning() && CameraView::isFree() && !other->hasTaken()) {
            // The other item gets the camera back, for example when a popup closes.
            other->stopCamera();
            other->startCamera(*page);
        }
        page = nullptr;
    }
}

} // namespace pagemoor
