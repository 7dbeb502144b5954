#include "Viewer/media/PhotoItem.h"

#include "Viewer/book/Page.h"

namespace pagemoor {

PhotoItemControls::PhotoItemControls(Page& page, Ptr<DTOPhotoItemControls> record, bool hasFrontAndBackCamera)
    : CameraControls(page, std::move(record), hasFrontAndBackCamera) {
    setControlsState(EControlsState::Preview);
}

void PhotoItemControls::setControlsState(EControlsState state) {
    setButtonsVisible({swapCameraButton, takePictureButton, upsideDownButton},
                      state == EControlsState::Preview);
    setButtonsVisible({trashButton, emailButton, savePictureButton, facebookButton},
                      state == EControlsState::Taken);
}

PhotoItem::PhotoItem(Page& page, Ptr<DTOPhotoItem> record) : CameraItem(page, record) {
    setContentSize({record->getPhotoWidth(), record->getPhotoHeight()});
    if (!record->getPhotoItemControls()) return;
    controls = make<PhotoItemControls>(getPage(), record->getPhotoItemControls(),
                                       CameraController::sharedInstance().hasFrontAndBackCamera());
    constexpr float belowFrame = 25;
    controls->setPosition({record->getAnchorPointX(), record->getAnchorPointY() - belowFrame});
    addChild(controls, controls->getDepth());
}

void PhotoItem::startCamera(Page& page) {
    auto record = getDTOAs<DTOPhotoItem>();
    const Point corner{record->getAnchorPointX(), record->getAnchorPointY()};
    Photographer::startCamera(*this, page, {corner, getContentSize()});
}

void PhotoItem::setControlsVisible(bool visible) {
    if (controls) controls->setVisible(visible);
}

void PhotoItem::setControlsState(EControlsState state) {
    if (controls) controls->setControlsState(state);
}

} // namespace pagemoor
