#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Shows the picture of the screen that was taken last.
class DTOShowLastPrintscreen : public DTOPageItem {
    RECORD(DTOShowLastPrintscreen, DTOPageItem, "Show Last Printscreen")
    OWNED(DTOSprite, SpriteTemplate, "Sprite Template")
    FIELD(float, Width, "Width")
    FIELD(float, Height, "Height")
};

} // namespace pagemoor
