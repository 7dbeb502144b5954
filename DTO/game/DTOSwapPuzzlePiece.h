/*
 * A piece of a swap puzzle, a sprite without extra keys that can be built from another sprite.
 */
#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOSwapPuzzlePiece : public DTOSprite {
    RECORD(DTOSwapPuzzlePiece, DTOSprite, "Swap Puzzle Piece")

public:
    DTOSwapPuzzlePiece() = default;
    explicit DTOSwapPuzzlePiece(const DTOSprite& sprite);
};

} // namespace pagemoor
