#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Shows one picture for right and another one for wrong.
class DTORightWrongContainer : public DTOPageItem {
    RECORD(DTORightWrongContainer, DTOPageItem, "RightWrong Container")
    FIELD(int, NumberOfRightPositions, "Number of Right Positions")
    FIELD(int, NumberOfWrongPositions, "Number of Wrong Positions")
    LIST(DTORightWrongSprite, RightSprites, "Right Sprites")
    LIST(DTORightWrongSprite, WrongSprites, "Wrong Sprites")
    FIELD(Strings, Positions, "Positions")
};

} // namespace pagemoor
