#include "Viewer/media/CameraItem.h"

#include "DTO/book/ErrorContext.h"
#include "Viewer/book/Page.h"
#include "Viewer/media/CameraView.h"

namespace pagemoor {

void CameraItem::onExit() {
    setCameraVisible(false);
    PageItem::onExit();
}

void CameraItem::update(float dt) {
    PageItem::update(dt);
    setCameraVisible(isReachable());
}

CameraItem* CameraItem::findOtherCameraItem() const {
    for (PageItem* item : getAllPageItems(getPage().getChildren()))
        if (auto* other = dynamic_cast<CameraItem*>(item);
            other && other != this && other->makesPageTransparent)
            return other;
    return nullptr;
}

void CameraItem::setCameraVisible(bool visible) {
    if (visible == makesPageTransparent) return;
    makesPageTransparent = visible;
    Page& page = getPage();
    auto* other = findOtherCameraItem();
    if (visible) {
        originalPageOpacity = other ? other->originalPageOpacity : page.getCameraLayer().getOpacity();
        const ErrorContext place(*record);
        CameraView::makePageTransparent(page);
        startCamera(page);
    } else {
        stopCamera();
        if (!other) {
            page.setLayerOpacity(originalPageOpacity);
        } else if (page.isRunning() && CameraView::isCameraUnused() && !other->hasPhotoOrVideo()) {
            // `other` is still visible, for example behind a popup that closes now. It gets the camera back.
            other->stopCamera();
            other->startCamera(page);
        }
    }
    // The photo of another item must not cover the live picture of the camera.
    const auto* camera = visible ? this : other;
    page.getPhotoLayer().setVisible(!camera || camera->hasPhotoOrVideo());
}

} // namespace pagemoor
