/*
 * Describes the item that "New Sprite" actions are made for, with an integer width and height.
 */
#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOSpriteFactory : public DTOPageItem {
    RECORD(DTOSpriteFactory, DTOPageItem, "Sprite Factory")
    FIELD(int, Width, "Width")
    FIELD(int, Heigth, "Heigth")
};

} // namespace pagemoor
