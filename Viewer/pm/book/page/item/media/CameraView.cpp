#include "Viewer/pm/book/page/item/media/CameraView.h"

#include "Viewer/pm/util/CameraPhoto.h"

namespace pagemoor {

CameraView::~CameraView() {
    if (!loaded) return;
    CameraController::sharedInstance().setPhotoSaveDidFinishCallback(nullptr);
    hideCamera();
}

void CameraView::loadView() {
    loaded = true;
    auto& camera = CameraController::sharedInstance();
    camera.setMediaType(type);
    camera.showBehindCurrentView(getCameraOffset());
}

void CameraView::hideCamera() { CameraController::sharedInstance().removeCamera(); }

} // namespace pagemoor
