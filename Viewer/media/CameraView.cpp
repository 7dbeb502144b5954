#include "Viewer/media/CameraView.h"

#include "Viewer/book/Page.h"
#include "Viewer/media/CameraPhoto.h"
#include "utility/Log.h"

namespace pagemoor {

CameraView* CameraView::current = nullptr;

void CameraView::loadView() {
    if (current && current != this) current->hideCamera();
    current = this;
    auto& camera = CameraController::sharedInstance();
    camera.setMediaType(mediaType);
    camera.showBehindCurrentView(getCameraOffset());
}

void CameraView::startPreview() {
    if (current == this)
        CameraController::sharedInstance().startPreview();
    else
        loadView();
}

void CameraView::makePageTransparent(Page& page) {
    if (CameraController::sharedInstance().hasCamera()) return page.setLayerOpacity(0);
    kiv::util::log::Log::WriteError(
        "This page cannot show the camera image, because the device has no camera");
}

void CameraView::setCallbackAfterSaving(std::function<void()> callback) {
    current = this;
    CameraController::sharedInstance().setPhotoSaveDidFinishCallback(std::move(callback));
}

void CameraView::saveView(const std::string& fileName, std::function<void()> saved) {
    setCallbackAfterSaving(std::move(saved));
    CameraController::sharedInstance().takePicture(fileName);
}

void CameraView::startVideoCapture(std::function<void()> saved) {
    setCallbackAfterSaving(std::move(saved));
    CameraController::sharedInstance().startVideoCapture();
}

void CameraView::hideCamera() {
    if (current != this) return;
    current = nullptr;
    auto& camera = CameraController::sharedInstance();
    camera.setPhotoSaveDidFinishCallback(nullptr);
    camera.removeCamera();
}

} // namespace pagemoor
