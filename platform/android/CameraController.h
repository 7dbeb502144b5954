#pragma once

#include "utility/Geometry.h"

#include <functional>
#include <string>
#include <utility>

namespace pagemoor {

enum class EMediaType { Photo, Video };

/// The device's camera, which the Java side owns. What it took comes back later, as a file.
class CameraController {
public:
    static CameraController& sharedInstance();

    bool hasCamera() const;
    bool hasFrontAndBackCamera() const;
    bool isFrontCameraShown() const;
    float getCameraOffsetY() const;

    /// The preview begins at this place of the screen.
    void showBehindCurrentView(kiv::math::Point offset);
    void startPreview();
    void swapCameras();
    void removeCamera();
    void resetLayout();

    void takePicture(const std::string& fileName);
    void startVideoCapture();
    void stopVideoCapture();
    void saveVideoOnGallery();

    void setMediaType(EMediaType type) { mediaType = type; }
    void setPhotoSize(kiv::math::Size size) { photoSize = size; }
    /// Runs whenever a picture or video was saved; null for nothing.
    void setPhotoSaveDidFinishCallback(std::function<void()> callback) { saved = std::move(callback); }

    // --- The Java side's answers: the file first
    void setFilePath(const std::string& path) { filePath = path; }
    void didFinishPickingMedia(int angle);
    const std::string& getFilePath() const { return filePath; }
    /// Clockwise degrees by which the last picture must be turned.
    int getRotationAngle() const { return rotationAngle; }

private:
    kiv::math::Size photoSize;
    std::string filePath;
    std::function<void()> saved;
    EMediaType mediaType = EMediaType::Photo;
    int rotationAngle = 0;
};

} // namespace pagemoor
