#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An item that shows the last saved image of the page. It is empty until the action "Action Refresh Last
/// Printscreen" runs.
class DTOShowLastPrintscreen : public DTOPageItem {
    RECORD(DTOShowLastPrintscreen, DTOPageItem, "Show Last Printscreen")
    OWNED(DTOSprite, SpriteTemplate, "Sprite Template")
    FIELD(float, Width, "Width")
    FIELD(float, Height, "Height")

public:
    bool hasAnchorPoint() const override { return true; }
};

} // namespace pagemoor
