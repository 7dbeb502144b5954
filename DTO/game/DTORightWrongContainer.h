#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A game: of some pictures, drawn by lot and put on places by lot, the right ones must be touched.
class DTORightWrongContainer : public DTOPageItem {
    RECORD(DTORightWrongContainer, DTOPageItem, "RightWrong Container")
    FIELD(int, NumberOfRightPositions, "Number of Right Positions")
    FIELD(int, NumberOfWrongPositions, "Number of Wrong Positions")
    LIST(DTORightWrongSprite, RightSprites, "Right Sprites")
    LIST(DTORightWrongSprite, WrongSprites, "Wrong Sprites")
    FIELD(Strings, Positions, "Positions")
};

} // namespace pagemoor
