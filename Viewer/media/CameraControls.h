#pragma once

#include "DTO/media/DTOCameraControls.h"
#include "Viewer/control/SimpleButton.h"

namespace pagemoor {

/// The functions that the buttons of `CameraControls` call. The item that contains these buttons implements
/// the functions.
class IHasCameraControls {
public:
    virtual ~IHasCameraControls() = default;
    virtual void callbackSwap();
    virtual void callbackTrash() = 0;
    virtual void callbackSendEmail() = 0;
    virtual void callbackTakePhoto() = 0;
    virtual void callbackUpsideDown() {} ///< for turning the camera image upside down; not supported
    virtual void callbackFacebook() {}
    virtual void callbackSavePhotoOnGallery() = 0;
};

/// The states of an item that takes photos or videos. The visible buttons depend on the state.
/// `Waiting` is the pause between the tap on the record button and the beginning of the recording.
enum class EControlsState { Preview, Waiting, Recording, Taken, Playing };

/// The buttons for a camera. A subclass decides in `setControlsState` which buttons are visible. If the book
/// does not define a button, its pointer is null.
class CameraControls : public PageItem {
public:
    CameraControls(Page& page, Ptr<DTOCameraControls> record, bool hasFrontAndBackCamera);

    virtual void setControlsState(EControlsState) {}
    std::vector<PageItem*> getOrderedItems() override;

protected:
    using Buttons = std::vector<Ptr<SimpleButton>>;
    /// A hidden button cannot be pressed, because another button may have the same position.
    static void setButtonsVisible(const Buttons& group, bool visible);

    /// Adds a button. When the button is pressed, it calls the function `operation` of the item that contains
    /// these controls. Returns null if `record` is null.
    template <auto operation>
    Ptr<SimpleButton> addButton(const Ptr<DTOSimpleButton>& record) {
        if (!record) return nullptr;
        auto button = make<SimpleButton>(getPage(), record);
        button->setCallback(this, &CameraControls::onButtonPressed<operation>);
        addChild(button, button->getDepth());
        buttons.push_back(button);
        return button;
    }

    Ptr<SimpleButton> swapCameraButton, takePictureButton, upsideDownButton, trashButton, savePictureButton,
        emailButton, facebookButton;

private:
    template <auto operation>
    void onButtonPressed() {
        callOwner(operation);
    }
    template <class Owner>
    void callOwner(void (Owner::*operation)()) {
        if (auto* owner = findParent<Owner>()) (owner->*operation)();
    }

    Buttons buttons;
};

} // namespace pagemoor
