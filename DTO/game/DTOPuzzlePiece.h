#pragma once

#include "DTO/item/DTOSprite.h"

#include <algorithm>

namespace pagemoor {

class DTOPuzzlePiece : public DTOSprite {
    RECORD(DTOPuzzlePiece, DTOSprite, "Pieces")
    FIELD(int, RightPlaceX, "Right Place X") ///< without effect: a piece belongs where it is placed
    FIELD(int, RightPlaceY, "Right Place Y") ///< without effect: a piece belongs where it is placed
    FIELD(Points, AdditionalRightPositions, "Additional Right Positions")
    FIELD(float, RightPlaceRadious, "Right Place Radious", 50) ///< how near is near enough
    FIELD(bool, ScaleWhenPieceTouch, "Scale When Piece Touch", true)
    ACTION_ID(ActionWhenDrag, "Action When Drag")
    ACTION_ID(ActionWhenDragEnded, "Action When Drag Ended")
    FIELD(std::string, SoundWhenClick, "Sound When Click")
    ACTION_ID(ActionWhenPieceIsFinished, "Action When Piece Is Finished")
    ACTION_ID(ActionWhenPieceIsFinishedExecuteOnSpot, "Action When Piece Is Finished Execute On Spot")
    FIELD(bool, HasRightPlace, "Has Right Place", true)
    FIELD(bool, ExecuteTouchEndedOnUpdate, "Execute Touch Ended On Update")

public:
    DTOPuzzlePiece() = default;
    /// A piece in the place of a sprite, ready to be dragged.
    explicit DTOPuzzlePiece(const DTOSprite& sprite);

    void addToAdditionalRightPositions(Point place) {
        auto places = getAdditionalRightPositions();
        if (std::ranges::find(places, place) != places.end()) return;
        places.push_back(place);
        setAdditionalRightPositions(places);
    }
};

} // namespace pagemoor
