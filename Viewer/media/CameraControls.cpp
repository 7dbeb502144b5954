#include "Viewer/media/CameraControls.h"

#include "platform/android/CameraController.h"

namespace pagemoor {

void IHasCameraControls::callbackSwap() { CameraController::sharedInstance().swapCameras(); }

CameraControls::CameraControls(Page& page, Ptr<DTOCameraControls> record, bool hasFrontAndBackCamera)
    : PageItem(page, record) {
    using Owner = IHasCameraControls;
    if (hasFrontAndBackCamera || areHiddenItemsRevealed())
        swapCameraButton = addButton<&Owner::callbackSwap>(record->getButtonSwap());
    takePictureButton = addButton<&Owner::callbackTakePhoto>(record->getButtonTakePicture());
    upsideDownButton = addButton<&Owner::callbackUpsideDown>(record->getButtonUpsideDown());
    trashButton = addButton<&Owner::callbackTrash>(record->getButtonTrash());
    savePictureButton = addButton<&Owner::callbackSavePhotoOnGallery>(record->getButtonSavePicture());
    emailButton = addButton<&Owner::callbackSendEmail>(record->getButtonEmail());
    facebookButton = addButton<&Owner::callbackFacebook>(record->getButtonFacebook());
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
