#pragma once

#include "DTO/media/DTOPhotoItem.h"
#include "DTO/media/DTOPhotoItemControls.h"
#include "Viewer/media/CameraItem.h"
#include "Viewer/media/Photographer.h"

namespace pagemoor {

/// Buttons to take a photo, or those for one that was taken.
class PhotoItemControls : public CameraControls {
public:
    PhotoItemControls(Page& page, Ptr<DTOPhotoItemControls> dto, bool hasFrontAndBackCamera);
    void setControlsState(EControlsState state) override;
};

/// A part of the page that frames a photo of the reader.
class PhotoItem : public CameraItem, public Photographer {
public:
    PhotoItem(Page& page, Ptr<DTOPhotoItem> dto);

    std::vector<PageItem*> getOrderedItems() override { return {controls.get()}; }

protected:
    void startCamera(Page& page) override;
    void stopCamera() override { Photographer::stopCamera(); }
    bool hasTaken() const override { return hasPhoto(); }
    void showControls(bool shown) override;
    void setControlsState(EControlsState state) override;

private:
    Ptr<PhotoItemControls> controls;
};

} // namespace pagemoor
