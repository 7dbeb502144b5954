#pragma once

#include <vector>

namespace pagemoor {

/// The arrangement of the tiles in a sliding puzzle. The cells of the board are numbered row by row, starting
/// at the lower left. Each tile has the number of the cell where it belongs. One cell is empty and is called
/// the gap.
class SlideBoard {
public:
    static constexpr int invalidIndex = -1, maxCellCount = 100;

    SlideBoard() = default;
    /// Creates a board with all tiles in order. The board has no cells if it would need more than
    /// `maxCellCount`.
    SlideBoard(int rows, int columns);

    int getCellCount() const { return int(tilesByCell.size()); }
    int getColumns() const { return columns; }
    int getColumnByIndex(int cell) const { return cell % columns; }
    int getLineByIndex(int cell) const { return cell / columns; }
    /// Returns the cell where a tile currently is, or `invalidIndex` if the tile was removed.
    int getPieceIndexOnMap(int tile) const;
    int getFreePosition() const { return gapCell; }
    // --- Whether the gap is at an edge of the board
    bool isBottomBorder() const { return getLineByIndex(gapCell) == 0; }
    bool isTopBorder() const { return gapCell + columns >= getCellCount(); }
    bool isLeftBorder() const { return getColumnByIndex(gapCell) == 0; }
    bool isRightBorder() const { return getColumnByIndex(gapCell) == columns - 1; }

    /// Removes the tile in this cell. The cell becomes the gap.
    void setFreePosition(int cell);
    /// Moves the tile in this cell to the gap. The cell becomes the new gap.
    void switchWithFreePosition(int cell);
    bool isNextToFreePosition(int cell) const;
    /// Shuffles the tiles by moving the gap until enough tiles are in wrong cells. Because only valid moves
    /// are used, the reader can always solve the puzzle.
    void shuffle();

private:
    std::vector<int> getNeighboursOfFreePosition() const;
    int getNumberOfDifferentPiecesFromOriginal() const;

    int columns = 1, gapCell = invalidIndex;
    std::vector<int> tilesByCell;
};

} // namespace pagemoor
