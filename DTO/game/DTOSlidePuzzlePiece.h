#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOSlidePuzzlePiece : public DTOSprite {
    RECORD(DTOSlidePuzzlePiece, DTOSprite, "Slide Pieces")
    FIELD(int, RightPlaceX, "Right Place X")
    FIELD(int, RightPlaceY, "Right Place Y")
    FIELD(float, RightPlaceRadious, "Right Place Radious", 30)
    FIELD(int, PieceId, "PieceId")
};

} // namespace pagemoor
