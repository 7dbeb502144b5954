#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A jigsaw puzzle. The first touch breaks up the picture. Then the reader drags the pieces to their correct
/// positions.
class DTOPuzzle : public DTOPageItem {
    RECORD(DTOPuzzle, DTOPageItem, "Puzzle")
    /// Whether pieces are scaled and rotated around their anchor points instead of their centres. No piece is
    /// cropped in either case.
    FIELD(bool, UsePieceWithoutCrop, "Use Piece Without Crop")
    FIELD(bool, ReturnToPositionIfInWrongPlace, "Return to Position if in Wrong Place", true)
    ACTION_ID(PuzzleStartActionId, "Puzzle Start ID")
    ACTION_ID(PuzzleFinishedActionId, "Puzzle Finished ID")
    FIELD(std::string, BackgroundImage, "Background Image")
    LIST(DTOPuzzlePiece, DtoPieces, "Pieces")
    FIELD(std::string, BrokenGlassSound, "Broken Glass Sound Effect")
    FIELD(std::string, PuzzleDoneSound, "Puzzle Done Sound Effect")
    FIELD(std::string, PiecePlacedSound, "Piece Placed Sound Effect")
    /// The positions at which the next pieces wait for the reader. There is one piece at each position.
    FIELD(Points, AvaliablePositions, "Avaliable Position")
    /// The position of the pieces for which no "Avaliable Position" is free. It should be outside the page.
    FIELD(Point, HiddenPosition, "Hidden Position")
    /// Whether the action "Shuffle Button Id" runs when the picture breaks up.
    FIELD(bool, ShuffleButton, "Shuffle Button")
    ID_OF(DTOAction, ShuffleButtonId, "Shuffle Button Id")
    /// The scale of a piece after the reader has touched it. It replaces the scale of the piece.
    FIELD(float, Assemblescale, "Assemble Scale", 1)
    FIELD(float, Assembletime, "Assemble Time", 0.5f)
    /// The scale of a piece that waits for the reader. It replaces the scale of the piece.
    FIELD(float, Disassemblescale, "Disassemble Scale", 1)
    FIELD(float, Disassembletime, "Disassemble Time", 0.5f)
    FIELD(bool, Randomeffect, "Random Effect", true) ///< whether the pieces appear in random order
    /// Whether the picture breaks up without a touch.
    FIELD(bool, Initialpuzzle, "Initial Puzzle")
    ACTION_ID(ActionWhenPieceIsInRightPlace, "Action When Piece is in Right Place")
    ACTION_ID(ActionWhenPieceIsInWrongPlace, "Action When Piece is in Wrong Place")
    ACTION_ID(ActionWhenPieceReturnsToPosition, "Action When Piece Returns To Position")
    OWNED(DTOShowHidenPieces, HidenPiecesButton, "Hidden Pieces Button")
    OWNED(DTOPMScrollContainer, PiecesContainer, "Pieces Container") ///< without effect
    FIELD(float, PieceWidth, "Piece Width")                          ///< without effect
    FIELD(float, PieceHeight, "Piece Height")                        ///< without effect
};

} // namespace pagemoor
