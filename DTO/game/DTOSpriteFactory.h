#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An area in which actions make sprites.
class DTOSpriteFactory : public DTOPageItem {
    RECORD(DTOSpriteFactory, DTOPageItem, "Sprite Factory")
    FIELD(int, Width, "Width")
    FIELD(int, Heigth, "Heigth")
};

} // namespace pagemoor
