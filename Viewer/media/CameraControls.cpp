#include "Viewer/media/CameraControls.h"

#include "platform/android/CameraController.h"

namespace pagemoor {

void IHasCameraControls::callbackSwap() { CameraController::sharedInstance().swapCameras(); }

CameraControls::CameraControls(Page& page, Ptr<DTOCameraControls> description, bool hasFrontAndBackCamera)
    : PageItem(page, description) {
    using Owner = IHasCameraControls;
    if (hasFrontAndBackCamera || areHiddenItemsShown())
        swap = addButton<&Owner::callbackSwap>(description->getButtonSwap());
    takePicture = addButton<&Owner::callbackTakePhoto>(description->getButtonTakePicture());
    upsideDown = addButton<&Owner::callbackUpsideDown>(description->getButtonUpsideDown());
    trash = addButton<&Owner::callbackTrash>(description->getButtonTrash());
    savePicture = addButton<&Owner::callbackSavePhotoOnGallery>(description->getButtonSavePicture());
    email = addButton<&Owner::callbackSendEmail>(description->getButtonEmail());
    facebook = addButton<&Owner::callbackFacebook>(description->getButtonFacebook());
}

std::vector<PageItem*> CameraControls::getOrderedItems() { return getPointers(buttons); }

void CameraControls::show(const Buttons& group, bool shown) {
    for (const auto& button : group) {
        if (!button) continue;
        button->setVisibleInPlayback(shown);
        button->setActive(button->isVisible());
    }
}

} // namespace pagemoor
