#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTORightWrongContainer : public DTOPageItem {
    RECORD(DTORightWrongContainer, DTOPageItem, "RightWrong Container")
    FIELD(int, NumberOfRightPositions, "Number of Right Positions")
    FIELD(int, NumberOfWrongPositions, "Number of Wrong Positions")
    LIST(DTORightWrongSprite, RightSprites, "Right Sprites")
    LIST(DTORightWrongSprite, WrongSprites, "Wrong Sprites")
    FIELD(Strings, Positions, "Positions")
};

} // namespace pagemoor
