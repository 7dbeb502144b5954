#pragma once

#include "DTO/game/DTOPuzzle.h"

namespace pagemoor {

/// Compatibility: existing books contain puzzles of this class. They behave like a "Puzzle", and "Number Of
/// Pieces" has no effect.
class DTORandomPiecesPuzzle : public DTOPuzzle {
    RECORD(DTORandomPiecesPuzzle, DTOPuzzle, "Random Pieces Puzzle")
    FIELD(int, NumberOfPieces, "Number Of Pieces")
};

} // namespace pagemoor
