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

void CameraItem::follow(bool seen) {
    if (seen == (page != nullptr)) return;
    if (seen) {
        page = findParent<Page>();
        if (!page) return;
        pageOpacity = page->getCameraLayer().getOpacity();
        const BookPlace place(*dto);
        CameraView::letThrough(*page);
        startCamera(*page);
    } else {
        stopCamera();
        std::exchange(page, nullptr)->setLayerOpacity(pageOpacity);
    }
}

} // namespace pagemoor
