#pragma once

#include "DTO/game/DTOPuzzle.h"

namespace pagemoor {

class DTORandomPiecesPuzzle : public DTOPuzzle {
    RECORD(DTORandomPiecesPuzzle, DTOPuzzle, "Random Pieces Puzzle")
    FIELD(int, NumberOfPieces, "Number Of Pieces") ///< without effect
};

} // namespace pagemoor
