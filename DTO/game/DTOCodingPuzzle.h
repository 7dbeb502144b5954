#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Switches that have to show a code.
class DTOCodingPuzzle : public DTOSprite {
    RECORD(DTOCodingPuzzle, DTOSprite, "Coding Puzzle")
    LIST(DTOOnOffItem, DtoOnOffItems, "OnOff Items")
    ACTION_ID(ActionCodeIsRightId, "Action Code Is Right Id")
    ACTION_ID(ActionCodeIsWrongId, "Action Code Is Wrong Id")
};

} // namespace pagemoor
