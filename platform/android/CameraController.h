#pragma once

#include "utility/Geometry.h"

#include <functional>
#include <string>
#include <utility>

namespace pagemoor {

enum class EMediaType { Photo, Video };

/// Controls the camera of the device, with calls to the Java side. Photos and videos are saved as files. The
/// Java side then calls `setFilePath` and `didFinishPickingMedia`.
class CameraController {
public:
    static CameraController& sharedInstance();

    bool hasCamera() const;
    bool hasFrontAndBackCamera() const;
    bool isFrontCameraShown() const;
    /// Returns how far the centre of the preview is below the centre of the screen, in pixels of the photo.
    float getCameraOffsetY() const;

    /// Shows the camera preview behind the view of the app. `offset` is the position of the preview on the
    /// screen.
    void showBehindCurrentView(kiv::math::Point offset);
    void startPreview(); ///< continues the preview after a photo was taken
    void swapCameras();
    void removeCamera();
    void resetLayout(); ///< restores the layout that the window of the app has without a preview

    void takePicture(const std::string& fileName);
    void startVideoCapture();
    void stopVideoCapture();
    void saveVideoOnGallery();

    /// The next two functions only store a value. The app does not use these values.
    void setMediaType(EMediaType type) { mediaType = type; }
    void setPhotoSize(kiv::math::Size size) { photoSize = size; }
    /// Sets a function that is called after each photo or video, even if saving has failed. `callback` may
    /// be null.
    void setPhotoSaveDidFinishCallback(std::function<void()> callback) {
        mediaSavedCallback = std::move(callback);
    }

    // --- The last photo or video. The two functions that change it are called by the Java side.
    void setFilePath(const std::string& path) { filePath = path; }
    void didFinishPickingMedia(int angle);
    const std::string& getFilePath() const { return filePath; }
    /// Returns the angle in degrees by which the last photo must be rotated clockwise.
    int getRotationAngle() const { return rotationAngle; }

private:
    kiv::math::Size photoSize;
    std::string filePath;
    std::function<void()> mediaSavedCallback;
    EMediaType mediaType = EMediaType::Photo;
    int rotationAngle = 0;
};

} // namespace pagemoor
