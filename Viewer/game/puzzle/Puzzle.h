#pragma once

#include "DTO/game/DTOPuzzle.h"
#include "DTO/game/DTOShowHidenPieces.h"
#include "Viewer/game/puzzle/PicturePuzzle.h"
#include "Viewer/game/puzzle/PuzzlePiece.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

class ShowHidenPieces;

/// A jigsaw puzzle. The first touch breaks up the picture. Then the reader drags the pieces to their correct
/// positions.
///
/// Only a few pieces are available at a time, one in each slot. The book defines the positions of the slots
/// ("Avaliable Position"). The other pieces stay hidden until a slot becomes free or the reader presses the
/// button for hidden pieces.
class Puzzle : public PicturePuzzle<PuzzlePiece> {
public:
    Puzzle(Page& page, Ptr<DTOPuzzle> record);

    bool getHasDisassembled() const { return disassembled; }
    bool wasDisassembledInThisFrame() const {
        return disassembled && disassemblyFrameNumber == engine::Scheduler::shared().getNewTaskStartFrame();
    }
    bool puzzleHasFinished() const;
    /// Breaks up the picture. Only the first call has an effect.
    void disassemble();
    /// Hides the available pieces and shows other pieces. The pieces that have been hidden longest are shown
    /// first.
    void changePieces();

    // --- Groups of pieces. A group has as many pieces as there are slots. The puzzle itself does not use
    // these functions. They let other programs choose the pieces that are shown.
    /// Selects the next group. After the last group, selects the first one again.
    void incrementPiecesFreePositionPageIndex();
    /// Moves the pieces of the selected group to free slots. Returns true if no piece could be moved.
    bool showNewAvailablePieces();
    /// Returns the index of the first slot without a piece, or -1.
    int getFreePosition() const;
    bool allPositionsAreFree() const;

    // --- Called by the pieces. The positions of the finger are in world coordinates.
    void onPieceDropped(PuzzlePiece& piece, Point finger);
    /// Moves a piece to a correct position if the piece or the finger is near it. Returns false if the piece
    /// was not moved.
    bool tryPlacePiece(PuzzlePiece& piece, Point finger);
    void onPieceFinishedPositioning(PuzzlePiece& piece);
    /// Draws a piece in front of all pieces that the reader is not dragging.
    void bringToFront(PuzzlePiece& piece);

    void update(float dt) override;
    void adaptToScreenSize() override;
    bool wasTouched() override;
    bool wasInteractivityEnded() override { return puzzleHasFinished(); }
    bool hasIdleAction() override;
    void runIdleAction() override;

private:
    void onEnterRunningBook() override;
    bool breaksUpWithoutTouch() const;
    Point getSlotPosition(int slot, const PuzzlePiece& piece) const;
    void makeAvaliable(PuzzlePiece& piece, int slot);
    /// Moves the waiting pieces if the positions of their slots on the screen have changed.
    void updateWaitingPieces();
    int countSlots() const { return int(getDTOAs<DTOPuzzle>()->getAvaliablePositions().size()); }
    bool isFree(int slot) const;
    void hidePieces();
    PuzzlePiece* searchNextPiece() const;
    /// Returns the correct position that is near the piece or the finger, or null. If a piece has several
    /// correct positions, those that are already occupied are skipped.
    const Point* findCorrectPosition(const PuzzlePiece& piece, Point finger) const;
    bool isPositionAlreadyAssembled(Point place, float radius) const;
    void executeActionWhenPieceIsFinished(PuzzlePiece& piece);

    GameSound brokenGlassSound, doneSound, piecePlacedSound;
    Ptr<ShowHidenPieces> hiddenPiecesButton; ///< null if the book defines none
    Points occupiedPositions; ///< the positions where a piece was placed, in the order of placement
    int placedPieceCount = 0;
    int currentPieceGroupIndex = 0;
    bool disassembled = false;
    Point positionOnPage;   ///< the position in the last frame
    bool wasMoving = false; ///< whether `positionOnPage` changed in the last frame
    /// the frame in which the picture was broken up (from `Scheduler::getNewTaskStartFrame`)
    unsigned disassemblyFrameNumber = 0;
};

/// A button that replaces the available pieces of a puzzle by hidden ones.
class ShowHidenPieces : public BaseButton {
public:
    ShowHidenPieces(Page& page, Puzzle& puzzle, Ptr<DTOShowHidenPieces> record)
        : BaseButton(page, std::move(record)), puzzle(puzzle) {}
    void onButtonPressed() override;

private:
    Puzzle& puzzle; ///< owns this button
};

} // namespace pagemoor
