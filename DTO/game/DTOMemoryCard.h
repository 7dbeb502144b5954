#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOMemoryCard : public DTOPageItem {
    RECORD(DTOMemoryCard, DTOPageItem, "Memory Card")
    OWNED(DTOSprite3D, SpriteFront, "Sprite Front")
    OWNED(DTOSprite3D, SpriteBehind, "Sprite Behind")

public:
    DTOMemoryCard() = default;
    explicit DTOMemoryCard(const DTOSprite& sprite);
};

} // namespace pagemoor
