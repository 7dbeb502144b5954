/*
 * Derives a board from the positions of the tiles, shuffles it and lets the reader slide tiles
 * into the gap. The constructor shuffles only the board, so the picture stays whole until the
 * first touch calls `disassemble`. After that, the board decides where tiles belong, and their
 * positions on the page follow it. Each accepted drop changes the board, renews the drag limits
 * and, when the tile arrives, checks whether the puzzle is solved.
 */
#include "Viewer/game/puzzle/SlidePuzzle.h"

#include "Viewer/touch/Drag.h"
#include "utility/Log.h"
#include "utility/Random.h"

namespace pagemoor {

namespace {

constexpr Point removedTilePosition{-300, -300};

} // namespace

// --- A tile

void SlidePuzzlePiece::allowDragBetween(Point from, Point to) {
    auto* drag = getTouchBehaviour<Drag>();
    if (!drag) return;
    drag->setDoNotDragX(from.x == to.x);
    drag->setDoNotDragY(from.y == to.y);
    drag->setLowXlimit(std::min(from.x, to.x));
    drag->setHighXlimit(std::max(from.x, to.x));
    drag->setLowYlimit(std::min(from.y, to.y));
    drag->setHighYlimit(std::max(from.y, to.y));
}

bool SlidePuzzlePiece::pageitemOnTouchBegan(Point) {
    puzzle.disassemble();
    return true;
}

void SlidePuzzlePiece::onTouchEnded(Point) {
    // `disassemble` makes the tiles inactive while they move. The end of a short first touch is
    // therefore not treated as a drop.
    if (getActive()) puzzle.onPieceDropped(*this);
}

// --- The puzzle

SlidePuzzle::SlidePuzzle(Page& page, Ptr<DTOSlidePuzzle> record)
    : PicturePuzzle(page, record, record->getBackgroundImage()), record(record),
      brokenGlassSound(record->getBrokenGlassSound()), doneSound(record->getPuzzleDoneSound()),
      piecePlacedSound(record->getPiecePlacedSound()) {
    for (const auto& piece : record->getDtoPieces())
        addPiece(make<SlidePuzzlePiece>(getPage(), *this, piece));
    kiv::util::Random::seedForGame();
    calculateBoardLayout();
    if (board.getCellCount() == 0) {
        const bool hasImage = !pieces.empty() && !pieces.front()->boundingBox().size.isEmpty();
        kiv::util::log::Log::WriteError(
            std::string("This puzzle cannot be played, because ") +
            (pieces.empty() ? "it has no \"Pieces\""
             : !hasImage    ? "the first of its \"Pieces\" has no image. Enter an \"Image Path\""
                            : "its \"Pieces\" do not form a board with 2 to 100 cells. Correct their "
                              "number, their \"Position X\" and their \"Position Y\""));
        return;
    }
    // If the book has no tile for a cell, this cell is the gap. Otherwise the gap is random.
    int gap = kiv::util::Random::nextIntegerBelow(board.getCellCount());
    for (int cell = 0; cell < board.getCellCount(); ++cell)
        if (std::ranges::find(pieces, cell, &SlidePuzzlePiece::getCorrectCell) == pieces.end()) gap = cell;
    // The gap must be set before the shuffle, which works by moving it and does nothing without
    // one.
    board.setFreePosition(gap);
    board.shuffle();
}

/// Calculates the number of rows and columns and the cell of each tile from the positions of the tiles in the
/// book.
void SlidePuzzle::calculateBoardLayout() {
    if (pieces.empty()) return;
    // The size of the first tile is used for the whole board.
    Size tile = pieces.front()->boundingBox().size;
    if (tile.width < 1 || tile.height < 1) return;
    auto [left, right] = std::ranges::minmax(pieces, {}, [](auto& p) { return p->getPosition().x; });
    auto [low, high] = std::ranges::minmax(pieces, {}, [](auto& p) { return p->getPosition().y; });
    boardOrigin = {left->getPosition().x, low->getPosition().y};
    Point way = Point{right->getPosition().x, high->getPosition().y} - boardOrigin;
    constexpr float tolerance = 10;
    // The tolerance accepts tiles that overlap slightly or are placed inexactly. With a width of
    // 100 and a distance of 195 between the outer tiles, (195 + 10) / 100 gives 2, so there are 3
    // columns. Without it, there would be 2.
    int columns = int((way.x + tolerance) / tile.width) + 1,
        rows = int((way.y + tolerance) / tile.height) + 1;
    if (std::max(columns, rows) < 2) return;
    board = SlideBoard(rows, columns);
    if (board.getCellCount() == 0) return;
    // The cells can be larger than the tiles, because there may be small spaces between the tiles.
    cellSize = {columns > 1 ? way.x / float(columns - 1) : tile.width,
                rows > 1 ? way.y / float(rows - 1) : tile.height};
    for (const auto& piece : pieces) {
        Point p = piece->getPosition() - boardOrigin;
        // Rounding assigns a tile to the nearest cell. With 3 columns and cells of 105 x 100, a
        // tile at (208, 98) gets row 1 and column 2, which is cell 1 * 3 + 2 = 5.
        piece->setCorrectCell(int(std::lround(p.y / cellSize.height)) * columns +
                              int(std::lround(p.x / cellSize.width)));
    }
}

Point SlidePuzzle::getCellPosition(int cell) const {
    if (cell == SlideBoard::invalidIndex) return removedTilePosition;
    return boardOrigin + Point{float(board.getColumnByIndex(cell)) * cellSize.width,
                               float(board.getLineByIndex(cell)) * cellSize.height};
}

void SlidePuzzle::disassemble() {
    // A board without cells stays whole, so an unplayable puzzle ignores the touch.
    if (disassembled || board.getCellCount() == 0) return;
    disassembled = true;
    for (const auto& piece : pieces) {
        int cell = board.getPieceIndexOnMap(piece->getCorrectCell());
        bool stays = cell != SlideBoard::invalidIndex;
        // The tile takes no touches until its movement ends. The callback then makes it active
        // again, unless it was removed.
        piece->setActive(false);
        piece->animateTo(getCellPosition(cell), 1, [=, tile = piece.get()] {
            tile->setActive(stays);
            // Removed tiles move to a position outside the page. They are then hidden, because a large screen
            // can show this position.
            if (!stays) tile->setVisible(false);
        });
    }
    updateDraggableTiles();
    runActionById(record->getPuzzleOnDisassembleActionId());
    brokenGlassSound.play();
}

void SlidePuzzle::updateDraggableTiles() {
    Point gap = getCellPosition(board.getFreePosition());
    for (const auto& piece : pieces) {
        int cell = board.getPieceIndexOnMap(piece->getCorrectCell());
        Point own = getCellPosition(cell);
        // A tile next to the gap can move between its own cell and the gap. For the others, both
        // ends are the same point, which locks them. This depends on the current board, so it must
        // run again after each change.
        piece->allowDragBetween(own, board.isNextToFreePosition(cell) ? gap : own);
    }
}

void SlidePuzzle::onPieceDropped(SlidePuzzlePiece& piece) {
    if (!disassembled) return;
    constexpr float duration = 0.1f;
    int cell = board.getPieceIndexOnMap(piece.getCorrectCell());
    Point now = piece.getPosition(), own = getCellPosition(cell),
          gap = getCellPosition(board.getFreePosition());
    piece.setRotation(0);
    // The tile moves on only if it is nearer to the gap than to its own cell. With its cell at x =
    // 0 and the gap at x = 100, it returns from x = 50 and moves on from x = 51.
    if (!board.isNextToFreePosition(cell) || now.distance(gap) >= now.distance(own))
        return piece.animateTo(own, duration, [] {});
    // The board is changed before the tile arrives. Otherwise a second finger could move another tile to the
    // same gap.
    board.switchWithFreePosition(cell);
    updateDraggableTiles();
    // `gap` was calculated before the switch, so it is still the position of the cell that the
    // tile now fills.
    piece.animateTo(gap, duration, [this] { onPieceFinishedPositioning(); });
}

void SlidePuzzle::onPieceFinishedPositioning() {
    piecePlacedSound.play();
    auto isAtHome = [&](const auto& piece) {
        int cell = board.getPieceIndexOnMap(piece->getCorrectCell());
        // The removed tile has no cell and must not prevent the end of the game. The check reads
        // the board, so a tile that is still moving counts as being in its new cell.
        return cell == SlideBoard::invalidIndex || cell == piece->getCorrectCell();
    };
    if (!std::ranges::all_of(pieces, isAtHome)) return;
    setTouched(true);
    runActionById(record->getPuzzleFinishedActionId());
    doneSound.play();
}

} // namespace pagemoor
