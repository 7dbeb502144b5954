#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A sliding puzzle. The first touch mixes the pieces. Then the reader slides the pieces through a gap until
/// the picture is in order.
class DTOSlidePuzzle : public DTOPageItem {
    RECORD(DTOSlidePuzzle, DTOPageItem, "Slide Puzzle")
    ACTION_ID(PuzzleFinishedActionId, "Puzzle Finished ID")
    /// An action that runs when the pieces are mixed.
    ID_OF(DTOAction, PuzzleOnDisassembleActionId, "Puzzle On Disassemble ID")
    FIELD(std::string, BackgroundImage, "Background Image")
    LIST(DTOSlidePuzzlePiece, DtoPieces, "Pieces")
    FIELD(std::string, BrokenGlassSound, "Broken Glass Sound Effect") ///< played when the pieces are mixed
    FIELD(std::string, PuzzleDoneSound, "Puzzle Done Sound Effect")
    FIELD(std::string, PiecePlacedSound, "Piece Placed Sound Effect")
    FIELD(int, Rows, "Rows")                                ///< without effect
    FIELD(int, Columns, "Columns")                          ///< without effect
    FIELD(int, PieceSizeX, "Piece Size X")                  ///< without effect
    FIELD(int, PieceSizeY, "Piece Size Y")                  ///< without effect
    FIELD(int, OriginX, "Origin X")                         ///< without effect
    FIELD(int, OriginY, "Origin Y")                         ///< without effect
    FIELD(int, MaxMovements, "Max Movements", 1000)         ///< without effect
    FIELD(int, FixedDifferentPieces, "Different Pieces", 4) ///< without effect
};

} // namespace pagemoor
