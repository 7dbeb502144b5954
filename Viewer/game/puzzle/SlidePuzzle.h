#pragma once

#include "DTO/game/DTOSlidePuzzle.h"
#include "DTO/game/DTOSlidePuzzlePiece.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/game/puzzle/DraggedPiece.h"
#include "Viewer/game/puzzle/PicturePuzzle.h"
#include "Viewer/game/puzzle/SlideBoard.h"

namespace pagemoor {

class SlidePuzzle;

/// A tile of a sliding puzzle. The reader can drag it only towards the gap.
class SlidePuzzlePiece : public DraggedPiece {
public:
    SlidePuzzlePiece(Page& page, SlidePuzzle& puzzle, Ptr<DTOSlidePuzzlePiece> record)
        : DraggedPiece(page, std::move(record)), puzzle(puzzle) {}

    /// Returns the cell where the tile belongs.
    int getCorrectCell() const { return correctCell; }
    void setCorrectCell(int n) { correctCell = n; }
    /// Allows the reader to drag the tile between two positions. If both are equal, the tile cannot be
    /// dragged.
    void allowDragBetween(Point from, Point to);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point) override {}
    void onTouchEnded(Point point) override;

private:
    SlidePuzzle& puzzle; ///< owns this tile
    int correctCell = SlideBoard::invalidIndex;
};

/// A sliding puzzle. One cell of the board is empty, and the reader slides the tiles into this gap until the
/// picture is in order. The first touch shuffles the tiles. If the book has a tile for every cell, one tile
/// is removed.
class SlidePuzzle : public PicturePuzzle<SlidePuzzlePiece> {
public:
    SlidePuzzle(Page& page, Ptr<DTOSlidePuzzle> record);

    bool hasDisassembled() const { return disassembled; }
    void disassemble();
    /// Moves the tile to the gap if the gap is nearer than the cell of the tile. Otherwise moves the tile
    /// back to its cell.
    void onPieceDropped(SlidePuzzlePiece& piece);

private:
    void calculateBoardLayout();
    Point getCellPosition(int cell) const;
    void updateDraggableTiles();
    void onPieceFinishedPositioning();

    Ptr<DTOSlidePuzzle> record;
    GameSound brokenGlassSound, doneSound, piecePlacedSound;
    SlideBoard board;
    Point boardOrigin;
    Size cellSize;
    bool disassembled = false;
};

} // namespace pagemoor
