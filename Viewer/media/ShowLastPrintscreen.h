#pragma once

#include "DTO/media/DTOShowLastPrintscreen.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// Shows a picture that was taken of the page, in a fixed size. Empty until it is told to load one.
class ShowLastPrintscreen : public PageItem {
public:
    ShowLastPrintscreen(Page& page, Ptr<DTOShowLastPrintscreen> dto);

    /// Reads a picture that the title keeps beside its recordings, again if need be.
    void reloadPrintscreen(const std::string& fileName);
    Looks getLooks() override { return Looks().add(print.get()); }

private:
    Ptr<DTOSprite> spriteTemplate;
    Ptr<Sprite> print;
};

} // namespace pagemoor
