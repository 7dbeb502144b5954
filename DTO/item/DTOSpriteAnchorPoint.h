#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Marks the point around which an item turns, for whoever designs the page.
class DTOSpriteAnchorPoint : public DTOSprite {
    RECORD(DTOSpriteAnchorPoint, DTOSprite, "Sprite Anchor Point")

public:
    DTOSpriteAnchorPoint() { setExcludeFromSpritesheet(true); }

    /// The marker that items get. It is never saved.
    static Ptr<DTOSpriteAnchorPoint> createDefaultDTO();

    int getOffsetX() const override { return 0; }
    int getOffsetY() const override { return 0; }
    void createDTOSpriteAnchorPoint() override {}

protected:
    void onCopied(const DTO&) override { setExcludeFromSpritesheet(true); }
};

} // namespace pagemoor
