#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

class Page;

/// An item that shows the camera behind the page. The page is transparent while the reader can see this item.
/// The camera does not start when the item is added to the page, because items in a closed popup and in the
/// next block are already added but still hidden.
class CameraItem : public PageItem {
public:
    using PageItem::PageItem;

    void onExit() override;
    void update(float dt) override;

protected:
    void startPlayback() override { startOrStopCamera(isVisibleToReader()); }
    virtual void startCamera(Page& page) = 0;
    /// Hides the camera, cancels an unfinished photo or video, and removes the last result.
    virtual void stopCamera() = 0;
    /// Returns whether a photo or video from the camera is shown instead of the live picture.
    virtual bool hasPhotoOrVideo() const = 0;

private:
    void startOrStopCamera(bool visible);
    /// Returns another item for which the page is transparent, or null. For a moment there are two such items
    /// when one block replaces another.
    CameraItem* findOtherCameraItem() const;

    Page* page = nullptr; ///< the page, while this item makes it transparent; otherwise null
    std::uint8_t originalPageOpacity = 255;
};

} // namespace pagemoor
