#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A picture with switches that the reader must set to the right code. When the reader touches the picture
/// outside the switches, the code is checked.
class DTOCodingPuzzle : public DTOSprite {
    RECORD(DTOCodingPuzzle, DTOSprite, "Coding Puzzle")
    LIST(DTOOnOffItem, DtoOnOffItems, "OnOff Items")
    ACTION_ID(ActionCodeIsRightId, "Action Code Is Right Id")
    ACTION_ID(ActionCodeIsWrongId, "Action Code Is Wrong Id")
};

} // namespace pagemoor
