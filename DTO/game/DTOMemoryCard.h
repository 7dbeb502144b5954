#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Two equal cards of a memory game. "Sprite Front" is visible while a card is closed, and "Sprite Behind"
/// while it is open.
class DTOMemoryCard : public DTOPageItem {
    RECORD(DTOMemoryCard, DTOPageItem, "Memory Card")
    OWNED(DTOSprite3D, SpriteFront, "Sprite Front")
    OWNED(DTOSprite3D, SpriteBehind, "Sprite Behind")

public:
    DTOMemoryCard() = default;
    explicit DTOMemoryCard(const DTOSprite& sprite);
};

} // namespace pagemoor
