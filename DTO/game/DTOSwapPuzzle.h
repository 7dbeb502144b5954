#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Pieces to swap.
class DTOSwapPuzzle : public DTOPageItem {
    RECORD(DTOSwapPuzzle, DTOPageItem, "Swap Puzzle")
    FIELD(std::string, Background, "Background")
    FIELD(Color4, HighLightColor, "Highlight Color") ///< tints a chosen piece; white does not show
    LIST(DTOSwapPuzzlePiece, Pieces, "Pieces")
    FIELD(Points, PiecesPositions, "Pieces Positions")
    ACTION_ID(PuzzleFinishedActionId, "Puzzle Finished Action ID")
    ID_OF(DTOAction, PuzzleStartActionId, "Puzzle Start Action ID")
    FIELD(std::string, BrokenGlassSound, "Broken Glass Sound Effect")
    FIELD(std::string, PieceSwapSound, "Piece Swap Sound Effect")
    FIELD(std::string, PuzzleFinishedSound, "Puzzle Finished Sound Effect")
    FIELD(bool, ShowHelp, "Show Help")
    FIELD(std::string, HelpIndicator, "Help Indicator")
    FIELD(std::string, ActionOnStartPuzzle, "Action On Start Puzzle") ///< without effect
};

} // namespace pagemoor
