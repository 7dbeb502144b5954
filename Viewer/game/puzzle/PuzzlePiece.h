#pragma once

#include "DTO/game/DTOPuzzlePiece.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/game/puzzle/DraggedPiece.h"
#include "Viewer/touch/Drag.h"
#include "Viewer/touch/Flick.h"

namespace pagemoor {

class Puzzle;

/// One piece of a jigsaw. The puzzle says where it goes; the piece goes there and tells when it has arrived.
class PuzzlePiece : public DraggedPiece {
public:
    /// `home`: where it lies in a puzzle that is broken from the start.
    PuzzlePiece(Page& page, Puzzle& puzzle, Ptr<DTOPuzzlePiece> dto, Point home);

    // --- Places, in the puzzle's space
    /// Where it waits for the reader.
    Point getHomePosition() const { return home; }
    const Point& getRightPosition() const { return rightPosition; }
    /// Others where it fits as well.
    const Points& getAdditionalRightPositions() const { return alternatives; }
    bool hasRightPlace() const { return getDTOAs<DTOPuzzlePiece>()->getHasRightPlace(); }
    float getRadius() const { return getDTOAs<DTOPuzzlePiece>()->getRightPlaceRadious(); }
    /// How far a finger has left the piece from a place. A finger holds a large piece anywhere, so the nearer
    /// one of the two counts.
    float distanceTo(Point place, Point finger) const;

    // --- What became of it
    bool isShown() const { return state != State::Settled && state != State::Hidden; }
    bool isHidden() const { return state == State::Hidden; }
    bool isSettled() const { return state == State::Settled; }
    int getSlot() const { return slot; }
    /// Lies in a slot, is on its way there, or was taken out of it.
    bool keepsSlot(int s) const { return slot == s && (comes || isShown()); }
    bool isTouchMoveOfTypeDrag() const { return getMotion<Drag>() && !getMotion<Flick>(); }
    void beginDisassemble() { state = State::Leaving; }
    /// Goes where the puzzle has the slot, to be taken from there.
    void makeAvaliable(int slot, Point place);
    void makeHidden();
    /// Goes to its place for good. The farther it is, the longer it takes.
    void positionAtAssembledPosition(float distance, Point place);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    void update(float dt) override;

private:
    enum class State { Whole, Leaving, LaidOut, Settled, Hidden };

    void scaleTo(float scale, float duration);
    void setDesassembled();
    void onFinishedPositioning();
    /// Actions for a drag need each other.
    bool tellsOfDrags() const;
    void executeActionWhenMovedFirstTime();
    void executeActionWhenMove();

    Puzzle& puzzle; ///< has this piece as its child
    Point home, rightPosition;
    Points alternatives;
    GameSound clickSound;
    State state = State::Whole;
    int slot = -1;
    bool comes = false; ///< on its way to a slot
    bool dragArmed = false, dragEndedArmed = false;
    Ptr<engine::Action> growth;
};

} // namespace pagemoor
