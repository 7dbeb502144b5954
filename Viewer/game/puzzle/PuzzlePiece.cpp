/*
 * Moves one puzzle piece between its states in answer to touches and to calls from the puzzle. A
 * touch on an unbroken picture makes the puzzle break it up. `makeAvaliable` then sends the piece
 * to a slot, and a drag ends in `onPieceDropped`, where the puzzle takes over. The state changes
 * on arrival when a piece goes to a slot, but at the start when it is hidden or placed, so
 * `movingToSlot` covers the time in between.
 */
#include "Viewer/game/puzzle/PuzzlePiece.h"

#include "Viewer/game/puzzle/Puzzle.h"
#include "Viewer/item/Behavior.h"

namespace pagemoor {

PuzzlePiece::PuzzlePiece(Page& page, Puzzle& puzzle, Ptr<DTOPuzzlePiece> record, Point startPosition)
    : DraggedPiece(page, record), puzzle(puzzle), home(startPosition),
      clickSound(record->getSoundWhenClick()) {
    auto game = puzzle.getDTOAs<DTOPuzzle>();
    if (!game->getUsePieceWithoutCrop()) {
        // The piece is scaled and rotated around its centre. Correct its positions, so that the new anchor
        // point does not move it.
        Point anchor = getAnchorPoint();
        // The offset must be calculated before the anchor changes, because it depends on the old
        // one. With a size of 100 x 60, an anchor of (0, 0) and a scale of 0.5, it is (25, 15).
        Size size = getContentSize();
        Point toMiddle =
            Point{size.width * (0.5f - anchor.x), size.height * (0.5f - anchor.y)} * game->getAssemblescale();
        setAnchorPoint({0.5f, 0.5f});
        setPosition(getPosition() + toMiddle);
        for (Point place : record->getAdditionalRightPositions())
            additionalCorrectPositions.push_back(place + toMiddle);
    }
    // This is read after the shift, so that the correct position refers to the same anchor point
    // as the piece.
    correctPosition = getPosition();
}

// Both distances are measured in world coordinates, because the finger is given in them. If the
// centre is 200 away from the place but the finger is 10 away, the result is 10.
float PuzzlePiece::minDistanceToPieceOrFinger(Point place, Point finger) const {
    Point there = puzzle.convertToWorldSpace(place), here = puzzle.convertToWorldSpace(getPosition());
    return std::min(there.distance(finger), there.distance(here));
}

bool PuzzlePiece::hasDragActions() const {
    auto record = getDTOAs<DTOPuzzlePiece>();
    return !record->getActionWhenDrag().empty() && !record->getActionWhenDragEnded().empty();
}

// --- Movement

void PuzzlePiece::scaleTo(float scale, float duration) {
    stopAction(scaleAction.get());
    scaleAction = runAction(engine::scaleTo(duration, scale, scale));
}

// The old state remains until the piece arrives, so a hidden piece still counts as hidden on its
// way. `movingToSlot` already reserves the slot during this time.
void PuzzlePiece::makeAvaliable(int slot, Point place) {
    constexpr float duration = 0.5f;
    slotIndex = slot;
    home = place;
    movingToSlot = true;
    wasTaken = false;
    if (auto* drag = getTouchBehaviour<DragWithScale>()) drag->setScalingPositions(home, correctPosition);
    animateTo(place, duration, [this] { setDesassembled(); });
    auto game = puzzle.getDTOAs<DTOPuzzle>();
    scaleTo(game->getDisassemblescale(), game->getDisassembletime());
    isDragActionPending = isDragEndedActionPending = hasDragActions();
}

void PuzzlePiece::setDesassembled() {
    state = State::InSlot;
    movingToSlot = false;
}

void PuzzlePiece::makeHidden() {
    state = State::Hidden;
    movingToSlot = false;
    animateTo(puzzle.getDTOAs<DTOPuzzle>()->getHiddenPosition(), 1, [] {});
}

// The state changes before the movement starts, so the slot is free at once and new touches are
// refused. A distance of 30 with a radius of 60 takes 0.5 seconds. A radius of 0 gives a duration
// of 0 instead of a division by zero.
void PuzzlePiece::positionAtAssembledPosition(float distance, Point place) {
    state = State::Placed;
    movingToSlot = false;
    if (getBehavior()) getBehavior()->setIsPhysicsOn(false);
    setRotation(0);
    setActive(false);
    animateTo(place, getRadius() > 0 ? distance / getRadius() : 0, [this] { onFinishedPositioning(); });
}

void PuzzlePiece::onFinishedPositioning() {
    puzzle.reorderChild(*this, 0);
    puzzle.onPieceFinishedPositioning(*this);
}

// --- Touch

bool PuzzlePiece::pageitemOnTouchBegan(Point point) {
    DraggedPiece::pageitemOnTouchBegan(point);
    clickSound.play();
    if (state == State::NotDisassembled) puzzle.disassemble();
    // The touch that breaks up the picture must not also drag a piece. All pieces under the finger get this
    // touch, one after the other.
    if (puzzle.wasDisassembledInThisFrame()) return false;
    // A piece in the state `Disassembling` cannot be taken until it arrives. A hidden piece can,
    // even on its way to a slot.
    if (state != State::InSlot && state != State::Hidden) return false;
    // The reader can also take a piece that is still moving.
    stopAction(moveAction.get());
    // The piece must count as `InSlot` from here on. If it were still `Hidden`, `onTouchEnded`
    // would send it back to the hidden position.
    if (movingToSlot) setDesassembled();
    wasTaken = true;
    if (state == State::InSlot) setRotation(0);
    if (getDTOAs<DTOPuzzlePiece>()->getScaleWhenPieceTouch()) {
        auto game = puzzle.getDTOAs<DTOPuzzle>();
        scaleTo(game->getAssemblescale(), game->getAssembletime());
    }
    puzzle.bringToFront(*this);
    isDragActionPending = true;
    return true;
}

void PuzzlePiece::onTouchMoved(Point) {
    if (!isDragActionPending || !hasDragActions()) return;
    // The flag is cleared first, so that further movements of the same touch do not run the action
    // again.
    isDragActionPending = false;
    executeActionWhenMovedFirstTime();
}

void PuzzlePiece::executeActionWhenMovedFirstTime() {
    puzzle.runActionById(getDTOAs<DTOPuzzlePiece>()->getActionWhenDrag());
}

/// Runs the action for the end of a drag. Called when the piece has arrived at its waiting position, even if
/// the reader has not dragged it.
void PuzzlePiece::executeActionWhenMove() {
    puzzle.runActionById(getDTOAs<DTOPuzzlePiece>()->getActionWhenDragEnded());
}

void PuzzlePiece::onTouchEnded(Point point) {
    DraggedPiece::onTouchEnded(point);
    if (state == State::InSlot) puzzle.onPieceDropped(*this, point);
    // The state is read again here, after the puzzle has handled the drop. A hidden piece that was
    // dragged returns to the hidden position.
    if (state == State::Hidden) makeHidden();
}

void PuzzlePiece::update(float dt) {
    DraggedPiece::update(dt);
    if (isDragEndedActionPending && getPosition() == home) {
        isDragEndedActionPending = false;
        executeActionWhenMove();
    }
    if (state != State::InSlot || !getDTOAs<DTOPuzzlePiece>()->getExecuteTouchEndedOnUpdate()) return;
    // The piece can snap into place while the finger still holds it. Its own position stands in
    // for the finger, so only the distance of the piece itself counts.
    if (puzzle.tryPlacePiece(*this, puzzle.convertToWorldSpace(getPosition())))
        getInteractivityDelegate()->endTouchWithoutTap();
}

} // namespace pagemoor
