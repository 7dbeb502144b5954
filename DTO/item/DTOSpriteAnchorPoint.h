#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A marker that shows the anchor point of an item in design mode.
class DTOSpriteAnchorPoint : public DTOSprite {
    RECORD(DTOSpriteAnchorPoint, DTOSprite, "Sprite Anchor Point")

public:
    DTOSpriteAnchorPoint() { setExcludeFromSpritesheet(true); }

    /// Creates the default marker of an item. It is not saved with the book.
    static Ptr<DTOSpriteAnchorPoint> createDefaultDTO();

    int getOffsetX() const override { return 0; }
    int getOffsetY() const override { return 0; }
    void createDTOSpriteAnchorPoint() override {}

protected:
    void onCopiedFrom(const DTO&) override { setExcludeFromSpritesheet(true); }
};

} // namespace pagemoor
