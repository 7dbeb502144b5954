#pragma once

#include "DTO/game/DTOPuzzlePiece.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/game/puzzle/DraggedPiece.h"
#include "Viewer/touch/Drag.h"
#include "Viewer/touch/Flick.h"

namespace pagemoor {

class Puzzle;

/// A piece of a jigsaw puzzle. The puzzle tells the piece where to move, and the piece notifies the puzzle
/// when it has arrived.
class PuzzlePiece : public DraggedPiece {
public:
    /// If the puzzle breaks up without a touch, the piece is at `startPosition` when the page opens.
    /// Otherwise the piece is at its correct position.
    PuzzlePiece(Page& page, Puzzle& puzzle, Ptr<DTOPuzzlePiece> record, Point startPosition);

    // --- Positions in coordinates of the puzzle
    /// Returns the position where the piece waits for the reader.
    Point getHomePosition() const { return home; }
    const Point& getRightPosition() const { return correctPosition; }
    /// Returns other positions where the piece also fits.
    const Points& getAdditionalRightPositions() const { return additionalCorrectPositions; }
    bool hasRightPlace() const { return getDTOAs<DTOPuzzlePiece>()->getHasRightPlace(); }
    float getRadius() const { return getDTOAs<DTOPuzzlePiece>()->getRightPlaceRadious(); }
    /// Returns the distance from `place` to the piece or to the finger, whichever is shorter. The distance to
    /// the finger matters because the finger can hold a large piece far from its centre.
    float minDistanceToPieceOrFinger(Point place, Point finger) const;

    // --- State
    /// Returns whether the piece is neither placed nor hidden. The result is also true before the picture is
    /// broken up.
    bool isAvailable() const { return state != State::Placed && state != State::Hidden; }
    bool isHidden() const { return state == State::Hidden; }
    bool isPlaced() const { return state == State::Placed; }
    int getSlotIndex() const { return slotIndex; }
    /// Returns whether the piece occupies a slot. This includes a piece that is still moving to the slot, and
    /// a piece that the reader has dragged away from it.
    bool occupiesSlot(int s) const { return slotIndex == s && (movingToSlot || isAvailable()); }
    /// Returns whether the piece is at its waiting position or moves there. The result is false if the reader
    /// has put the piece elsewhere.
    bool isWaiting() const { return !wasTaken || getPosition() == home; }
    bool isTouchMoveOfTypeDrag() const { return getTouchBehaviour<Drag>() && !getTouchBehaviour<Flick>(); }
    void beginDisassemble() { state = State::Disassembling; }
    /// Moves the piece to a slot, where the reader can take it.
    void makeAvaliable(int slot, Point place);
    void makeHidden();
    /// Moves the piece to a correct position, where the reader can no longer drag it. The movement takes
    /// longer if `distance` is larger.
    void positionAtAssembledPosition(float distance, Point place);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    void update(float dt) override;

private:
    enum class State { NotDisassembled, Disassembling, InSlot, Placed, Hidden };

    void scaleTo(float scale, float duration);
    void setDesassembled();
    void onFinishedPositioning();
    /// Returns whether the book defines actions for both the beginning and the end of a drag. If the book
    /// defines only one of these actions, it has no effect.
    bool hasDragActions() const;
    void executeActionWhenMovedFirstTime(); ///< runs "Action When Drag"
    void executeActionWhenMove();           ///< runs "Action When Drag Ended"

    Puzzle& puzzle; ///< owns this piece
    Point home, correctPosition;
    Points additionalCorrectPositions;
    GameSound clickSound;
    State state = State::NotDisassembled;
    int slotIndex = -1;
    bool movingToSlot = false;
    bool wasTaken = false; ///< whether the reader has touched the piece since it was moved to its slot
    bool isDragActionPending = false, isDragEndedActionPending = false;
    Ptr<engine::Action> scaleAction;
};

} // namespace pagemoor
