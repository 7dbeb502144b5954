#pragma once

#include "platform/android/CameraController.h"

namespace pagemoor {

class Page;

/// The device's camera behind the page, for as long as an item shows it. The page must be transparent.
class CameraView {
public:
    explicit CameraView(EMediaType type) : type(type) {}
    ~CameraView() { hideCamera(); }
    CameraView(const CameraView&) = delete;
    CameraView& operator=(const CameraView&) = delete;

    void loadView();
    /// The same for who had the camera already, and may have it still.
    void startPreview();
    /// Takes a picture into the file, and says when it is there.
    void saveView(const std::string& fileName, std::function<void()> saved);
    /// Says when the film is there, some time after its end.
    void startVideoCapture(std::function<void()> saved);
    /// The camera rests, and the item keeps what it took. What is still on its way is forgotten.
    void hideCamera();

    /// No view has the camera.
    static bool isFree() { return !current; }
    /// The page becomes transparent. Without a camera it stays as it is, and its makers are told.
    static void letThrough(Page& page);

private:
    void setSaved(std::function<void()> callback);

    /// A camera has one view at a time: the one that used it last. Null for none.
    static CameraView* current;
    EMediaType type;
};

} // namespace pagemoor
