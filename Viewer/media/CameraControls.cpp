#include "Viewer/media/CameraControls.h"

#include "platform/android/CameraController.h"

namespace pagemoor {

void IHasCameraControls::callbackSwap() { CameraController::sharedInstance().swapCameras(); }

CameraControls::CameraControls(Page& page, Ptr<DTOCameraControls> description, bool hasFrontAndBackCamera)
    : PageItem(page, description) {
    using Owner = IHasCameraControls;
    if (hasFrontAndBackCamera || areHiddenItemsRevealed())
        swapCameraButton = addButton<&Owner::callbackSwap>(description->getButtonSwap());
    takePictureButton = addButton<&Owner::callbackTakePhoto>(description->getButtonTakePicture());
    upsideDownButton = addButton<&Owner::callbackUpsideDown>(description->getButtonUpsideDown());
    trashButton = addButton<&Owner::callbackTrash>(description->getButtonTrash());
    savePictureButton = addButton<&Owner::callbackSavePhotoOnGallery>(description->getButtonSavePicture());
    emailButton = addButton<&Owner::callbackSendEmail>(description->getButtonEmail());
    facebookButton = addButton<&Owner::callbackFacebook>(description->getButtonFacebook());
}

std::vector<PageItem*> CameraControls::getOrderedItems() { return getPointers(buttons); }

void CameraControls::setButtonsVisible(const Buttons& group, bool visible) {
    for (const auto& button : group) {
        if (!button) continue;
        button->setVisibleInPlayback(visible);
        button->setActive(button->isVisible());
    }
}

} // namespace pagemoor
