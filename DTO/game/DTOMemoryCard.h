#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Two equal cards of a memory game. "Sprite Front" is the side that is visible while a card is closed.
/// "Sprite Behind" is the side with the picture that the reader searches for.
class DTOMemoryCard : public DTOPageItem {
    RECORD(DTOMemoryCard, DTOPageItem, "Memory Card")
    OWNED(DTOSprite3D, SpriteFront, "Sprite Front")
    OWNED(DTOSprite3D, SpriteBehind, "Sprite Behind")

public:
    DTOMemoryCard() = default;
    explicit DTOMemoryCard(const DTOSprite& sprite);
};

} // namespace pagemoor
