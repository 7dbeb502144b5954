#pragma once

#include "DTO/game/DTOPuzzlePiece.h"

namespace pagemoor {

class DTORandomPuzzlePiece : public DTOPuzzlePiece {
    RECORD(DTORandomPuzzlePiece, DTOPuzzlePiece, "Random Puzzle Piece")
    FIELD(std::string, ActionOnPieceSelected, "Action On Piece Selected") ///< without effect
};

} // namespace pagemoor
