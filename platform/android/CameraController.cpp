/*
 * Passes camera requests from the app to the Java side through the JNI functions and takes the
 * result back. Requests keep no state here; only the end of a recording or photo does, when
 * `didFinishPickingMedia` stores the angle and informs the app through its callback.
 */
#include "platform/android/CameraController.h"

#include "platform/android/jni/CameraJni.h"

namespace pagemoor {

CameraController& CameraController::sharedInstance() {
    // Created at the first call and then shared, so a callback set in one place is still there
    // when the result arrives.
    static CameraController controller;
    return controller;
}

bool CameraController::hasCamera() const { return hasCameraJni(); }
bool CameraController::hasFrontAndBackCamera() const { return hasFrontAndBackCameraJni(); }
bool CameraController::isFrontCameraShown() const { return isFrontCameraShownJni(); }
float CameraController::getCameraOffsetY() const { return getCameraOffsetYJni(); }

void CameraController::showBehindCurrentView(kiv::math::Point offset) {
    showBehindCurrentViewJni(offset.x, offset.y);
}
void CameraController::startPreview() { startPreviewJni(); }
void CameraController::swapCameras() { swapCameraJni(); }
void CameraController::removeCamera() { removeCameraJni(); }
void CameraController::resetLayout() { resetLayoutJni(); }

void CameraController::takePicture(const std::string& fileName) { takePictureJni(fileName); }
void CameraController::startVideoCapture() { startVideoCaptureJni(); }
void CameraController::stopVideoCapture() { stopVideoCaptureJni(); }
void CameraController::saveVideoOnGallery() { saveVideoOnGalleryJni(); }

void CameraController::didFinishPickingMedia(int angle) {
    // Stored before the callback runs, so that the callback can already read the new angle.
    // Without a callback, storing it is all that happens.
    rotationAngle = angle;
    // The function is copied, because it may replace `mediaSavedCallback`, for example to take the next
    // photo.
    if (auto callback = mediaSavedCallback) callback();
}

} // namespace pagemoor
