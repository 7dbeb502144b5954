#include "Viewer/media/PhotoItem.h"

#include "Viewer/book/Page.h"

namespace pagemoor {

PhotoItemControls::PhotoItemControls(Page& page, Ptr<DTOPhotoItemControls> description,
                                     bool hasFrontAndBackCamera)
    : CameraControls(page, std::move(description), hasFrontAndBackCamera) {
    setControlsState(EControlsState::Preview);
}

void PhotoItemControls::setControlsState(EControlsState state) {
    setButtonsVisible({swapCameraButton, takePictureButton, upsideDownButton},
                      state == EControlsState::Preview);
    setButtonsVisible({trashButton, emailButton, savePictureButton, facebookButton},
                      state == EControlsState::Taken);
}

PhotoItem::PhotoItem(Page& page, Ptr<DTOPhotoItem> description) : CameraItem(page, description) {
    setContentSize({description->getPhotoWidth(), description->getPhotoHeight()});
    if (!description->getPhotoItemControls()) return;
    controls = make<PhotoItemControls>(getPage(), description->getPhotoItemControls(),
                                       CameraController::sharedInstance().hasFrontAndBackCamera());
    constexpr float belowFrame = 25;
    controls->setPosition({description->getAnchorPointX(), description->getAnchorPointY() - belowFrame});
    addChild(controls, controls->getDepth());
}

void PhotoItem::startCamera(Page& page) {
    auto description = getDTOAs<DTOPhotoItem>();
    const Point corner{description->getAnchorPointX(), description->getAnchorPointY()};
    Photographer::startCamera(*this, page,
                              {page.getItemContainer(*this).convertToWorldSpace(corner), getContentSize()});
}

void PhotoItem::setControlsVisible(bool visible) {
    if (controls) controls->setVisible(visible);
}

void PhotoItem::setControlsState(EControlsState state) {
    if (controls) controls->setControlsState(state);
}

} // namespace pagemoor
