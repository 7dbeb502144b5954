#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

class Page;

/// An item with something behind the page, which is transparent for as long as the reader sees the item. The
/// next block of a page is there, unseen, while the reader is at the one before, and so is what lies in a
/// closed popup.
class CameraItem : public PageItem {
public:
    using PageItem::PageItem;

    void onExit() override;
    void update(float dt) override;

protected:
    void begin() override { follow(isSeen()); }
    virtual void startCamera(Page& page) = 0;
    /// What the reader was at is over, too.
    virtual void stopCamera() = 0;
    /// What it took shows in place of the camera.
    virtual bool hasTaken() const = 0;

private:
    void follow(bool seen);
    /// Another one for which the page is transparent, as when one block follows the other. Or null.
    CameraItem* findOther() const;

    Page* page = nullptr; ///< while it is transparent
    std::uint8_t pageOpacity = 255;
};

} // namespace pagemoor
