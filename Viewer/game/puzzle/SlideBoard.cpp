/*
 * Keeps a sliding puzzle as a list that maps each cell to its tile, with `invalidIndex` in the
 * gap. A new board is in order and has no gap, so `setFreePosition` must come before `shuffle` and
 * `switchWithFreePosition`.
 */
#include "Viewer/game/puzzle/SlideBoard.h"

#include "utility/Random.h"

#include <algorithm>
#include <numeric>

namespace pagemoor {

// The member `columns` is at least 1 even for an empty board, because other methods divide by it.
SlideBoard::SlideBoard(int rows, int columns) : columns(std::max(columns, 1)) {
    // Dividing the limit avoids an overflow of `rows * columns`. With 7 columns, 100 / 7 gives 14,
    // so 14 rows are accepted and 15 are refused.
    if (rows < 1 || columns < 1 || rows > maxCellCount / columns) return;
    tilesByCell.resize(std::size_t(rows * columns));
    std::iota(tilesByCell.begin(), tilesByCell.end(), 0);
}

int SlideBoard::getPieceIndexOnMap(int tile) const {
    auto found = std::ranges::find(tilesByCell, tile);
    // The gap itself holds `invalidIndex`, so a search for this value would otherwise return the
    // cell of the gap.
    return tile == invalidIndex || found == tilesByCell.end() ? invalidIndex
                                                              : int(found - tilesByCell.begin());
}

void SlideBoard::setFreePosition(int cell) {
    gapCell = cell;
    tilesByCell[std::size_t(cell)] = invalidIndex;
}

void SlideBoard::switchWithFreePosition(int cell) {
    std::swap(tilesByCell[std::size_t(cell)], tilesByCell[std::size_t(gapCell)]);
    gapCell = cell;
}

// The edge checks keep a move from wrapping into another row. On a 3 x 3 board with the gap in
// cell 2, cell 3 is in the next row, so the result is 5 and 1.
std::vector<int> SlideBoard::getNeighboursOfFreePosition() const {
    std::vector<int> neighbours;
    if (gapCell == invalidIndex) return neighbours;
    if (!isBottomBorder()) neighbours.push_back(gapCell - columns);
    if (!isRightBorder()) neighbours.push_back(gapCell + 1);
    if (!isTopBorder()) neighbours.push_back(gapCell + columns);
    if (!isLeftBorder()) neighbours.push_back(gapCell - 1);
    return neighbours;
}

bool SlideBoard::isNextToFreePosition(int cell) const {
    return std::ranges::count(getNeighboursOfFreePosition(), cell) > 0;
}

int SlideBoard::getNumberOfDifferentPiecesFromOriginal() const {
    int different = 0;
    // The gap counts as different too, so the result is 1 before the first move.
    for (int i = 0; i < getCellCount(); ++i) different += tilesByCell[std::size_t(i)] != i;
    return different;
}

void SlideBoard::shuffle() {
    constexpr int mostMoves = 1000;
    int minChangedCells = 4;
    // In a single row or column, the gap can only move towards one of the two ends. Then the cells between
    // its first position and this end have changed. In a short row, these are fewer than 4 cells.
    if (columns == 1 || columns == getCellCount())
        minChangedCells = std::min(minChangedCells, std::max(gapCell, getCellCount() - 1 - gapCell) + 1);
    int before = invalidIndex;
    for (int i = 0; i < mostMoves && getNumberOfDifferentPiecesFromOriginal() < minChangedCells; ++i) {
        auto ways = getNeighboursOfFreePosition();
        if (ways.size() > 1) std::erase(ways, before); // do not undo the last move
        if (ways.empty()) return;
        before = gapCell;
        switchWithFreePosition(ways[std::size_t(kiv::util::Random::nextIntegerBelow(int(ways.size())))]);
    }
}

} // namespace pagemoor
