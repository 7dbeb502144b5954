#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOMemoryCard : public DTOPageItem {
    RECORD(DTOMemoryCard, DTOPageItem, "Memory Card")
    OWNED(DTOSprite3D, SpriteFront, "Sprite Front")
    OWNED(DTOSprite3D, SpriteBehind, "Sprite Behind")
};

} // namespace pagemoor
