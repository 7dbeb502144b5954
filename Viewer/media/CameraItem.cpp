#include "Viewer/media/CameraItem.h"

#include "DTO/book/BookPlace.h"
#include "Viewer/book/Page.h"
#include "Viewer/media/CameraView.h"

#include <cmath>

namespace pagemoor {

void CameraItem::onExit() {
    follow(false);
    PageItem::onExit();
}

void CameraItem::update(float dt) {
    PageItem::update(dt);
    follow(isSeen());
}

bool CameraItem::isSeen() const {
    constexpr float closedPopup = 0.01f; // is only very small
    const Affine toWorld = nodeToWorld();
    return isShown() && std::hypot(toWorld.a, toWorld.b) > closedPopup;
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
