#pragma once

#include "DTO/game/DTOPuzzle.h"
#include "DTO/game/DTOShowHidenPieces.h"
#include "Viewer/game/puzzle/PicturePuzzle.h"
#include "Viewer/game/puzzle/PuzzlePiece.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

class ShowHidenPieces;

/// A picture in pieces, to be dragged to their places. The first touch breaks it apart. As many pieces as the
/// puzzle has slots then lie ready; the others are hidden until one of these is in its place, or until the
/// reader asks for them.
class Puzzle : public PicturePuzzle<PuzzlePiece> {
public:
    Puzzle(Page& page, Ptr<DTOPuzzle> dto);

    bool getHasDisassembled() const { return disassembled; }
    bool wasDisassembledInThisFrame() const {
        return disassembled && disassemblyFrame == engine::Scheduler::shared().getCause();
    }
    bool puzzleHasFinished() const;
    /// Breaks the picture apart, once.
    void disassemble();
    /// Hides the pieces that lie ready and shows those that have been hidden longest.
    void changePieces();

    // --- Another way to bring pieces: as many as there are slots make a page, in the order of the game
    /// Past the last page it begins again.
    void incrementPiecesFreePositionPageIndex();
    /// Sends the pieces of the page to free slots. Answers whether there was none to send.
    bool showNewAvailablePieces();
    /// The first slot that no piece keeps, or -1.
    int getFreePosition() const;
    bool allPositionsAreFree() const;

    // --- What a piece tells. Points of fingers are world points.
    void onPieceDropped(PuzzlePiece& piece, Point finger);
    /// Sends the piece to a place that it is near to. Answers whether there is one.
    bool settle(PuzzlePiece& piece, Point finger);
    void onPieceFinishedPositioning(PuzzlePiece& piece);

    void update(float dt) override;
    void fitScreen() override;
    bool wasTouched() override;
    bool wasInteractivityEnded() override { return puzzleHasFinished(); }
    bool hasIdleAction() override;
    void runIdleAction() override;

private:
    void begin() override;
    bool breaksByItself() const;
    Point placeOfSlot(int slot, const PuzzlePiece& piece) const;
    void makeAvaliable(PuzzlePiece& piece, int slot);
    int countSlots() const { return int(description->getAvaliablePositions().size()); }
    bool isFree(int slot) const;
    void hidePieces();
    PuzzlePiece* searchNextPiece() const;
    /// Where a piece may go from here. Whoever has other places leaves those that are taken.
    const Point* findPlace(const PuzzlePiece& piece, Point finger) const;
    bool isPositionAlreadyAssembled(Point place, float radius) const;
    void executeActionWhenPieceIsFinished(PuzzlePiece& piece);

    Ptr<DTOPuzzle> description;
    GameSound brokenGlassSound, doneSound, piecePlacedSound;
    Ptr<ShowHidenPieces> button; ///< null when missing
    Points assembled;            ///< places that were taken, the last one at the end
    int settledCount = 0;
    int slotPage = 0;
    bool disassembled = false;
    unsigned disassemblyFrame = 0; ///< `Scheduler::getCause` when the picture was broken apart
};

/// Brings the hidden pieces of a puzzle into view.
class ShowHidenPieces : public BaseButton {
public:
    ShowHidenPieces(Page& page, Puzzle& puzzle, Ptr<DTOShowHidenPieces> dto)
        : BaseButton(page, std::move(dto)), puzzle(puzzle) {}
    void onButtonPressed() override;

private:
    Puzzle& puzzle; ///< has this button as its child
};

} // namespace pagemoor
