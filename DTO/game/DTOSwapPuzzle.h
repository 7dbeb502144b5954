#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A puzzle in which the reader swaps two pieces at a time.
class DTOSwapPuzzle : public DTOPageItem {
    RECORD(DTOSwapPuzzle, DTOPageItem, "Swap Puzzle")
    FIELD(std::string, Background, "Background")
    /// The colour with which the selected piece is tinted. White does not change the piece.
    FIELD(Color4, HighLightColor, "Highlight Color")
    LIST(DTOSwapPuzzlePiece, Pieces, "Pieces")
    /// These positions replace the positions of the pieces.
    FIELD(Points, PiecesPositions, "Pieces Positions")
    ACTION_ID(PuzzleFinishedActionId, "Puzzle Finished Action ID")
    ID_OF(DTOAction, PuzzleStartActionId, "Puzzle Start Action ID")
    FIELD(std::string, BrokenGlassSound, "Broken Glass Sound Effect")
    FIELD(std::string, PieceSwapSound, "Piece Swap Sound Effect")
    FIELD(std::string, PuzzleFinishedSound, "Puzzle Finished Sound Effect")
    /// Whether an animation shows the reader how to swap two pieces.
    FIELD(bool, ShowHelp, "Show Help")
    FIELD(std::string, HelpIndicator, "Help Indicator") ///< the image that points at the two pieces
    FIELD(std::string, ActionOnStartPuzzle, "Action On Start Puzzle") ///< without effect
};

} // namespace pagemoor
