#include "Viewer/game/puzzle/SlideBoard.h"

#include "utility/Random.h"

#include <algorithm>
#include <numeric>

namespace pagemoor {

SlideBoard::SlideBoard(int rows, int columns) : columns(std::max(columns, 1)) {
    if (rows < 1 || columns < 1 || rows > mostCells / columns) return;
    cells.resize(std::size_t(rows * columns));
    std::iota(cells.begin(), cells.end(), 0);
}

int SlideBoard::getPieceIndexOnMap(int tile) const {
    auto found = std::ranges::find(cells, tile);
    return tile == none || found == cells.end() ? none : int(found - cells.begin());
}

void SlideBoard::setFreePosition(int cell) {
    gap = cell;
    cells[std::size_t(cell)] = none;
}

void SlideBoard::switchWithFreePosition(int cell) {
    std::swap(cells[std::size_t(cell)], cells[std::size_t(gap)]);
    gap = cell;
}

std::vector<int> SlideBoard::getNeighboursOfFreePosition() const {
    std::vector<int> neighbours;
    if (gap == none) return neighbours;
    if (!isBottomBorder()) neighbours.push_back(gap - columns);
    if (!isRightBorder()) neighbours.push_back(gap + 1);
    if (!isTopBorder()) neighbours.push_back(gap + columns);
    if (!isLeftBorder()) neighbours.push_back(gap - 1);
    return neighbours;
}

bool SlideBoard::isNextToFreePosition(int cell) const {
    return std::ranges::count(getNeighboursOfFreePosition(), cell) > 0;
}

int SlideBoard::getNumberOfDifferentPiecesFromOriginal() const {
    int different = 0;
    for (int i = 0; i < getCellCount(); ++i) different += cells[std::size_t(i)] != i;
    return different;
}

void SlideBoard::shuffle() {
    constexpr int enough = 4, mostMoves = 1000;
    int before = none;
    for (int i = 0; i < mostMoves && getNumberOfDifferentPiecesFromOriginal() < enough; ++i) {
        auto ways = getNeighboursOfFreePosition();
        if (ways.size() > 1) std::erase(ways, before); // do not undo the last move
        if (ways.empty()) return;
        before = gap;
        switchWithFreePosition(ways[std::size_t(kiv::util::Random::below(int(ways.size())))]);
    }
}

} // namespace pagemoor
