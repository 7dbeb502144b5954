#pragma once

#include "DTO/item/DTOSprite.h"

#include <algorithm>

namespace pagemoor {

class DTOPuzzlePiece : public DTOSprite {
    RECORD(DTOPuzzlePiece, DTOSprite, "Pieces")
    FIELD(int, RightPlaceX, "Right Place X") ///< without effect: "Position X" is the correct position
    FIELD(int, RightPlaceY, "Right Place Y") ///< without effect: "Position Y" is the correct position
    /// Other positions at which the piece is also correct. They have no effect if "Use Piece Without Crop" of
    /// the puzzle is 1.
    FIELD(Points, AdditionalRightPositions, "Additional Right Positions")
    /// The distance at which a piece snaps to its correct position.
    FIELD(float, RightPlaceRadious, "Right Place Radious", 50)
    FIELD(bool, ScaleWhenPieceTouch, "Scale When Piece Touch", true)
    /// The next two actions only run if both keys are set.
    ACTION_ID(ActionWhenDrag, "Action When Drag")
    ACTION_ID(ActionWhenDragEnded, "Action When Drag Ended")
    FIELD(std::string, SoundWhenClick, "Sound When Click")
    ACTION_ID(ActionWhenPieceIsFinished, "Action When Piece Is Finished")
    /// An action that runs when any piece is placed at the correct position of this piece. Several pieces may
    /// fit there.
    ACTION_ID(ActionWhenPieceIsFinishedExecuteOnSpot, "Action When Piece Is Finished Execute On Spot")
    /// 0 for an extra piece that does not belong to the picture.
    FIELD(bool, HasRightPlace, "Has Right Place", true)
    /// Whether the piece can snap to its correct position while the finger still drags it.
    FIELD(bool, ExecuteTouchEndedOnUpdate, "Execute Touch Ended On Update")

public:
    DTOPuzzlePiece() = default;
    /// Creates a piece with the position and image of a sprite. The reader can drag the piece.
    explicit DTOPuzzlePiece(const DTOSprite& sprite);

    void addToAdditionalRightPositions(Point place) {
        auto places = getAdditionalRightPositions();
        if (std::ranges::find(places, place) != places.end()) return;
        places.push_back(place);
        setAdditionalRightPositions(places);
    }
};

} // namespace pagemoor
