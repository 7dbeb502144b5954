#pragma once

#include "DTO/media/DTOCameraControls.h"
#include "Viewer/control/SimpleButton.h"

namespace pagemoor {

/// An item with a camera, as the panel inside it presses its buttons.
class IHasCameraControls {
public:
    virtual ~IHasCameraControls() = default;
    virtual void callbackSwap();
    virtual void callbackTrash() = 0;
    virtual void callbackSendEmail() = 0;
    virtual void callbackTakePhoto() = 0;
    virtual void callbackUpsideDown() {}
    virtual void callbackFacebook() {}
    virtual void callbackSavePhotoOnGallery() = 0;
};

/// What the camera of an item is at; it decides which buttons there are.
enum class EControlsState { Preview, Waiting, Recording, Taken, Playing };

/// The buttons of a camera. A kind of panel shows some of them, by what the camera is at. Those that the
/// description lacks are null.
class CameraControls : public PageItem {
public:
    CameraControls(Page& page, Ptr<DTOCameraControls> dto, bool hasFrontAndBackCamera);

    virtual void setControlsState(EControlsState) {}
    std::vector<PageItem*> getOrderedItems() override;

protected:
    using Buttons = std::vector<Ptr<SimpleButton>>;
    /// Shown ones can be pressed. Of two at one place, one is hidden.
    static void show(const Buttons& group, bool shown);

    /// Its press is an operation of the item that the panel lies in.
    template <auto operation>
    Ptr<SimpleButton> addButton(const Ptr<DTOSimpleButton>& description) {
        if (!description) return nullptr;
        auto button = make<SimpleButton>(getPage(), description);
        button->setCallback(this, &CameraControls::press<operation>);
        addChild(button, button->getDepth());
        buttons.push_back(button);
        return button;
    }

    Ptr<SimpleButton> swap, takePicture, upsideDown, trash, savePicture, email, facebook;

private:
    template <auto operation>
    void press() {
        callOwner(operation);
    }
    template <class Owner>
    void callOwner(void (Owner::*operation)()) {
        if (auto* owner = findParent<Owner>()) (owner->*operation)();
    }

    Buttons buttons;
};

} // namespace pagemoor
