#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A game in which the reader must touch the right pictures. The game selects some right and some wrong
/// pictures at random, and shows them at random "Positions".
class DTORightWrongContainer : public DTOPageItem {
    RECORD(DTORightWrongContainer, DTOPageItem, "RightWrong Container")
    FIELD(int, NumberOfRightPositions, "Number of Right Positions")
    FIELD(int, NumberOfWrongPositions, "Number of Wrong Positions")
    LIST(DTORightWrongSprite, RightSprites, "Right Sprites")
    LIST(DTORightWrongSprite, WrongSprites, "Wrong Sprites")
    FIELD(Strings, Positions, "Positions") ///< each text usually contains one position, for example "10;20"
};

} // namespace pagemoor
