#pragma once

#include "DTO/game/DTOPuzzle.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTORandomPiecesPuzzle : public DTOPuzzle {
    RECORD(DTORandomPiecesPuzzle, DTOPuzzle, "Random Pieces Puzzle")
    FIELD(int, NumberOfPieces, "Number Of Pieces")
};

} // namespace pagemoor
