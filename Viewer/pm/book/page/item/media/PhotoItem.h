#pragma once

#include "DTO/media/DTOPhotoItem.h"
#include "DTO/media/DTOPhotoItemControls.h"
#include "Viewer/pm/book/page/item/media/Photographer.h"

namespace pagemoor {

/// Buttons to take a photo, or those for one that was taken.
class PhotoItemControls : public CameraControls {
public:
    PhotoItemControls(Ptr<DTOPhotoItemControls> dto, bool hasFrontAndBackCamera);
    void setControlsState(EControlsState state) override;
};

/// A part of the page that frames a photo of the reader. The page is transparent as long as the item shows.
class PhotoItem : public PageItem, public Photographer {
public:
    explicit PhotoItem(Ptr<DTOPhotoItem> dto);
    static Ptr<PhotoItem> PhotoItemWithDTO(Ptr<DTOPhotoItem> dto) { return make<PhotoItem>(std::move(dto)); }

    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    std::vector<PageItem*> getOrderedItems() override { return {controls.get()}; }

protected:
    void showControls(bool shown) override;
    void setControlsState(EControlsState state) override;

private:
    void startWhenShown();

    Ptr<PhotoItemControls> controls;
};

} // namespace pagemoor
