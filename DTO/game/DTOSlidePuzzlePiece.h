/*
 * A piece of a sliding puzzle that adds keys to a sprite, none of which has an effect.
 */
#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOSlidePuzzlePiece : public DTOSprite {
    RECORD(DTOSlidePuzzlePiece, DTOSprite, "Slide Pieces")
    FIELD(int, RightPlaceX, "Right Place X")                   ///< without effect
    FIELD(int, RightPlaceY, "Right Place Y")                   ///< without effect
    FIELD(float, RightPlaceRadious, "Right Place Radious", 30) ///< without effect
    FIELD(int, PieceId, "PieceId")                             ///< without effect

public:
    // Must be declared, because the constructor below suppresses the implicit default constructor.
    DTOSlidePuzzlePiece() = default;
    // Explicit, so that a sprite does not silently become a piece.
    explicit DTOSlidePuzzlePiece(const DTOSprite& sprite);
};

} // namespace pagemoor
