#pragma once

#include "DTO/game/DTOSlidePuzzle.h"
#include "DTO/game/DTOSlidePuzzlePiece.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/game/puzzle/DraggedPiece.h"
#include "Viewer/game/puzzle/PicturePuzzle.h"
#include "Viewer/game/puzzle/SlideBoard.h"

namespace pagemoor {

class SlidePuzzle;

/// A tile. It can be dragged only towards the gap.
class SlidePuzzlePiece : public DraggedPiece {
public:
    SlidePuzzlePiece(Page& page, SlidePuzzle& puzzle, Ptr<DTOSlidePuzzlePiece> dto)
        : DraggedPiece(page, std::move(dto)), puzzle(puzzle) {}

    /// The cell that it belongs to.
    int getNumber() const { return number; }
    void setNumber(int n) { number = n; }
    /// From now on it can be dragged between these two places, which may be one.
    void allowDrag(Point from, Point to);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point) override {}
    void onTouchEnded(Point point) override;

private:
    SlidePuzzle& puzzle; ///< has this tile as its child
    int number = SlideBoard::none;
};

/// A picture in tiles, to be put in order by sliding them through a gap. They lie in order until the first
/// touch. Where the book leaves no gap, one tile goes.
class SlidePuzzle : public PicturePuzzle<SlidePuzzlePiece> {
public:
    SlidePuzzle(Page& page, Ptr<DTOSlidePuzzle> dto);

    bool hasDisassembled() const { return disassembled; }
    void disassemble();
    /// Into the gap, when it is nearer than the tile's own cell.
    void onPieceDropped(SlidePuzzlePiece& piece);

private:
    void measure();
    Point getPositionOf(int cell) const;
    void applyDragRules();
    void onPieceFinishedPositioning();

    Ptr<DTOSlidePuzzle> description;
    GameSound brokenGlassSound, doneSound, piecePlacedSound;
    SlideBoard board;
    Point origin;
    Size cellSize;
    bool disassembled = false;
};

} // namespace pagemoor
