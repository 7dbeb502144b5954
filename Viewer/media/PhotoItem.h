#pragma once

#include "DTO/media/DTOPhotoItem.h"
#include "DTO/media/DTOPhotoItemControls.h"
#include "Viewer/media/CameraItem.h"
#include "Viewer/media/Photographer.h"

namespace pagemoor {

/// The buttons for taking a photo. When the photo is taken, the buttons for saving, sending and deleting it
/// appear instead.
class PhotoItemControls : public CameraControls {
public:
    PhotoItemControls(Page& page, Ptr<DTOPhotoItemControls> record, bool hasFrontAndBackCamera);
    void setControlsState(EControlsState state) override;
};

/// An item that takes a photo of the reader and shows it in a part of the page.
class PhotoItem : public CameraItem, public Photographer {
public:
    PhotoItem(Page& page, Ptr<DTOPhotoItem> record);

    std::vector<PageItem*> getOrderedItems() override { return {controls.get()}; }

protected:
    void startCamera(Page& page) override;
    void stopCamera() override { Photographer::stopCamera(); }
    bool hasPhotoOrVideo() const override { return hasPhoto(); }
    void setControlsVisible(bool visible) override;
    void setControlsState(EControlsState state) override;

private:
    Ptr<PhotoItemControls> controls;
};

} // namespace pagemoor
