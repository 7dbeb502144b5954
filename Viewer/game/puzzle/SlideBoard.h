#pragma once

#include <vector>

namespace pagemoor {

/// Which tile lies where in a sliding puzzle. Tiles bear the number of the cell that they belong to; cells
/// are counted row by row, from the lower left one. One cell is the gap.
class SlideBoard {
public:
    static constexpr int none = -1, mostCells = 100;

    SlideBoard() = default;
    /// In order. There is no board with more than `mostCells`.
    SlideBoard(int rows, int columns);

    int getCellCount() const { return int(cells.size()); }
    int getColumns() const { return columns; }
    int getColumnByIndex(int cell) const { return cell % columns; }
    int getLineByIndex(int cell) const { return cell / columns; }
    /// Where a tile lies; `none` for one that is out of the game.
    int getPieceIndexOnMap(int tile) const;
    int getFreePosition() const { return gap; }
    // --- Where the gap is at an edge
    bool isBottomBorder() const { return getLineByIndex(gap) == 0; }
    bool isTopBorder() const { return gap + columns >= getCellCount(); }
    bool isLeftBorder() const { return getColumnByIndex(gap) == 0; }
    bool isRightBorder() const { return getColumnByIndex(gap) == columns - 1; }

    /// Takes a tile out of the game.
    void setFreePosition(int cell);
    /// A tile goes into the gap and leaves one behind.
    void switchWithFreePosition(int cell);
    bool isNextToFreePosition(int cell) const;
    /// Moves the gap about until enough cells differ. So there is always a way back.
    void shuffle();

private:
    std::vector<int> getNeighboursOfFreePosition() const;
    int getNumberOfDifferentPiecesFromOriginal() const;

    int columns = 1, gap = none;
    std::vector<int> cells;
};

} // namespace pagemoor
