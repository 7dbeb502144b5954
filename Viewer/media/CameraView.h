#pragma once

#include "platform/android/CameraController.h"

namespace pagemoor {

class Page;

/// Shows the live picture of the device's camera behind the page. It is visible only if the page is
/// transparent. The destructor hides the camera.
class CameraView {
public:
    explicit CameraView(EMediaType type) : mediaType(type) {}
    ~CameraView() { hideCamera(); }
    CameraView(const CameraView&) = delete;
    CameraView& operator=(const CameraView&) = delete;

    /// Shows the camera. If another `CameraView` is using the camera, that view is hidden first.
    void loadView();
    /// Shows the live picture again after a photo was taken. If another `CameraView` has used the camera
    /// meanwhile, loads the camera again.
    void startPreview();
    /// Takes a photo. `saved` is called when the photo is stored in the file or could not be saved.
    void saveView(const std::string& fileName, std::function<void()> saved);
    /// Starts to record a video. `CameraController::stopVideoCapture` ends the recording. `saved` is called
    /// some time later, when the file is complete or could not be saved.
    void startVideoCapture(std::function<void()> saved);
    /// Hides the camera. The callback `saved` of an unfinished photo or video is not called any more.
    void hideCamera();

    static bool isCameraUnused() { return !current; }
    /// Makes the page transparent, so that the camera behind it is visible. If the device has no camera, the
    /// page stays as it is, and an error is logged for the book authors.
    static void makePageTransparent(Page& page);

private:
    void setCallbackAfterSaving(std::function<void()> callback);

    /// The object that uses the camera, or null. Only one object can use the camera at a time.
    static CameraView* current;
    EMediaType mediaType;
};

} // namespace pagemoor
