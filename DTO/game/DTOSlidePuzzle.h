#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Pieces to slide through a gap.
class DTOSlidePuzzle : public DTOPageItem {
    RECORD(DTOSlidePuzzle, DTOPageItem, "Slide Puzzle")
    ACTION_ID(PuzzleFinishedActionId, "Puzzle Finished ID")
    FIELD(std::string, PuzzleOnDisassembleActionId, "Puzzle On Disassemble ID")
    FIELD(std::string, BackgroundImage, "Background Image")
    LIST(DTOSlidePuzzlePiece, DtoPieces, "Pieces")
    FIELD(std::string, BrokenGlassSound, "Broken Glass Sound Effect")
    FIELD(std::string, PuzzleDoneSound, "Puzzle Done Sound Effect")
    FIELD(std::string, PiecePlacedSound, "Piece Placed Sound Effect")
    FIELD(int, Rows, "Rows")
    FIELD(int, Columns, "Columns")
    FIELD(int, PieceSizeX, "Piece Size X")
    FIELD(int, PieceSizeY, "Piece Size Y")
    FIELD(int, OriginX, "Origin X")
    FIELD(int, OriginY, "Origin Y")
    FIELD(int, MaxMovements, "Max Movements", 1000)
    FIELD(int, FixedDifferentPieces, "Different Pieces", 4)
};

} // namespace pagemoor
