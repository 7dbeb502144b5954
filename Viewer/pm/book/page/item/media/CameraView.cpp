/*
 * Shows the shared camera behind the page and removes it again when the view that loaded last is
 * destroyed.
 */
#include "Viewer/pm/book/page/item/media/CameraView.h"

#include "Viewer/pm/util/CameraPhoto.h"

namespace pagemoor {

CameraView* CameraView::current = nullptr;

CameraView::~CameraView() {
    // Once a newer view has loaded, the camera and its callback belong to that one.
    if (current != this) return;
    CameraController::sharedInstance().setPhotoSaveDidFinishCallback(nullptr);
    hideCamera();
    current = nullptr;
}

void CameraView::loadView() {
    current = this;
    auto& camera = CameraController::sharedInstance();
    camera.setMediaType(type);
    camera.showBehindCurrentView(getCameraOffset());
}

void CameraView::hideCamera() { CameraController::sharedInstance().removeCamera(); }

} // namespace pagemoor
