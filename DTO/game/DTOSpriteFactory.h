#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An item in which "New Sprite" actions create sprites, for example soap bubbles.
class DTOSpriteFactory : public DTOPageItem {
    RECORD(DTOSpriteFactory, DTOPageItem, "Sprite Factory")
    FIELD(int, Width, "Width")
    FIELD(int, Heigth, "Heigth")
};

} // namespace pagemoor
