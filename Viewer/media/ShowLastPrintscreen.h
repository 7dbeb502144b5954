#pragma once

#include "DTO/media/DTOShowLastPrintscreen.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// An item that shows the last saved image of a page, scaled to a fixed size. It is empty until
/// `reloadPrintscreen` is called.
class ShowLastPrintscreen : public PageItem {
public:
    ShowLastPrintscreen(Page& page, Ptr<DTOShowLastPrintscreen> record);

    /// Loads an image from the folder in which the app stores the reader's recordings and images for this
    /// book. Always reads the file, because its content may have changed.
    void reloadPrintscreen(const std::string& fileName);
    DrawnNodes getDrawnNodes() override { return DrawnNodes().add(screenshot.get()); }

private:
    Ptr<DTOSprite> spriteTemplate;
    Ptr<Sprite> screenshot;
};

} // namespace pagemoor
