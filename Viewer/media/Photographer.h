#pragma once

#include "Viewer/media/CameraControls.h"
#include "Viewer/media/CameraView.h"

namespace pagemoor {

class Page;

/// Takes photos for a part of the page. The camera shows through the transparent page; a photo takes its
/// place, and what the screen then shows, the page's pictures over it, is saved to be kept or sent.
class Photographer : public IHasCameraControls {
public:
    void callbackTakePhoto() override;
    void callbackTrash() override;
    void callbackSendEmail() override;
    void callbackSavePhotoOnGallery() override;
    /// It shows in place of the camera.
    bool hasPhoto() const { return photo != nullptr; }

protected:
    /// The part of the screen that is saved is given in world points. Timers run on `self`, the node that
    /// this one is.
    void startCamera(engine::Node& self, Page& page, const Rect& photoRect);
    /// The page goes on without a camera.
    void stopCamera();

    virtual void showControls(bool shown) = 0;
    virtual void setControlsState(EControlsState state) = 0;
    virtual void logGalleryEvent(const std::string& /*name*/) {}

private:
    void callbackPhotoDidSave();
    /// What is in the way of the picture goes out of it until it is saved.
    void setMenuNotVisibleAndSavePrintScreen(void (Photographer::*next)());
    void callbackSaveFinalPhoto(void (Photographer::*next)());
    void sendEmail();
    void saveOnGallery();
    void removePhoto();

    engine::Node* self = nullptr;
    Page* page = nullptr;
    Rect photoRect;
    Ptr<engine::Sprite> photo; ///< null while the camera shows
    CameraView camera{EMediaType::Photo};
};

} // namespace pagemoor
