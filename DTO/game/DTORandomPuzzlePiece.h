#pragma once

#include "DTO/game/DTOPuzzlePiece.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTORandomPuzzlePiece : public DTOPuzzlePiece {
    RECORD(DTORandomPuzzlePiece, DTOPuzzlePiece, "Random Puzzle Piece")
    FIELD(std::string, ActionOnPieceSelected, "Action On Piece Selected")
};

} // namespace pagemoor
