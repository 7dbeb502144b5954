#pragma once

#include "Viewer/media/CameraControls.h"
#include "Viewer/media/CameraView.h"

namespace pagemoor {

class Page;

/// Takes a photo of the reader, and combines it with the items of the page. The camera is visible behind the
/// transparent page until the photo replaces it. Then a part of the screen is saved as an image, which the
/// reader can keep or send.
class Photographer : public IHasCameraControls {
public:
    // --- Callbacks of the buttons
    void callbackTakePhoto() override;
    void callbackTrash() override;
    void callbackSendEmail() override;
    void callbackSavePhotoOnGallery() override;

    /// Returns whether the page shows a photo that this object has taken.
    bool hasPhoto() const { return photo && photo->getParent(); }

protected:
    /// Shows the camera. `newTimerNode` runs the timers of this class. Derived classes pass `*this`.
    /// `savedPart` is the part of the page that is saved.
    void startCamera(engine::Node& newTimerNode, Page& newPage, const Rect& savedPart);
    /// Hides the camera and cancels the timers. The photo stays on the page.
    void stopCamera();

    virtual void setControlsVisible(bool visible) = 0;
    virtual void setControlsState(EControlsState state) = 0;
    virtual void logGalleryEvent(const std::string& /*name*/) {}

private:
    /// Called when the camera has stored a photo. Shows the photo, and saves it together with the items in
    /// front of it.
    void callbackPhotoDidSave();
    /// Hides the menu and the camera controls, saves the image after one second, and shows the menu and the
    /// controls again. Then calls `next`, if it is not null.
    void setMenuNotVisibleAndSavePrintScreen(void (Photographer::*next)());
    /// Saves the photo and the items in front of it as one image. Then calls `next`, if it is not null.
    void callbackSaveFinalPhoto(void (Photographer::*next)());
    void sendEmail();
    void saveOnGallery();

    engine::Node* timerNode = nullptr;
    Page* page = nullptr;
    Rect photoRect;            ///< the part of the view layer that is saved
    Ptr<engine::Sprite> photo; ///< the last photo, which may have been removed from the page
    CameraView camera{EMediaType::Photo};
};

} // namespace pagemoor
