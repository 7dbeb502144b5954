#pragma once

#include "DTO/game/DTOPuzzlePiece.h"

namespace pagemoor {

/// Compatibility: existing books contain puzzle pieces of this class. They behave like the "Pieces" of a
/// "Puzzle", and their own key has no effect.
class DTORandomPuzzlePiece : public DTOPuzzlePiece {
    RECORD(DTORandomPuzzlePiece, DTOPuzzlePiece, "Random Puzzle Piece")
    FIELD(std::string, ActionOnPieceSelected, "Action On Piece Selected")
};

} // namespace pagemoor
