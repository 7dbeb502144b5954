#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

class Page;

/// An item that shows the live image of the camera behind the whole page. While this item exists, the
/// background of the page is transparent. It becomes opaque when a group, popup or block around the item is
/// hidden. The item's own "Visible" has no influence.
///
/// If the item is in a closed popup or in a hidden block, the camera does not start before this popup or
/// block appears.
class CameraItem : public PageItem {
public:
    using PageItem::PageItem;

    void onExit() override;
    void update(float dt) override;

protected:
    void onEnterRunningBook() override { setCameraVisible(isReachable()); }
    virtual void startCamera(Page& page) = 0;
    /// Hides the camera, cancels an unfinished photo or video, and removes a recorded video.
    virtual void stopCamera() = 0;
    /// Returns whether a photo or video from the camera is shown instead of the live picture.
    virtual bool hasPhotoOrVideo() const = 0;

private:
    void setCameraVisible(bool visible);
    /// Returns another visible camera item on the page, or null. Two camera items can be visible for a
    /// moment, for example when one of them replaces the other.
    CameraItem* findOtherCameraItem() const;

    bool makesPageTransparent = false;
    std::uint8_t originalPageOpacity = 255;
};

} // namespace pagemoor
