#pragma once

#include "utility/OptBoundary.h"

#include <algorithm>

namespace kiv::math::edges {

/// A spatial index. It stores the ids and bounding boxes of objects, and finds the objects near a given box
/// without comparing all of them.
class SpatialIndex {
public:
    /// Creates an index for boxes inside the rectangle with the opposite corners `low` and `high`.
    SpatialIndex(BasePoint low, BasePoint high)
        : lowerLeft(low), columns((high.x - low.x) / cellSize + 1),
          cells(std::size_t(columns) * std::size_t((high.y - low.y) / cellSize + 1)) {}

    /// Adds the id of an object. `corner1` and `corner2` are two opposite corners of its bounding box.
    void add(int id, BasePoint corner1, BasePoint corner2) {
        visitCellsInBox(corner1, corner2, [&](std::vector<int>& cell) { cell.push_back(id); });
    }
    /// Calls `visit` with the id of each object whose bounding box may touch the box from `corner1` to
    /// `corner2`. `visit` may be called several times with the same id.
    template <class Visit>
    void visitNearby(BasePoint corner1, BasePoint corner2, Visit visit) {
        visitCellsInBox(corner1, corner2,
                        [&](std::vector<int>& cell) { std::for_each(cell.begin(), cell.end(), visit); });
    }

private:
    static constexpr int cellSize = 32;

    template <class Visit>
    void visitCellsInBox(BasePoint corner1, BasePoint corner2, Visit visit) {
        auto [left, right] = std::minmax({corner1.x - lowerLeft.x, corner2.x - lowerLeft.x});
        auto [bottom, top] = std::minmax({corner1.y - lowerLeft.y, corner2.y - lowerLeft.y});
        for (int row = bottom / cellSize; row <= top / cellSize; ++row)
            for (int column = left / cellSize; column <= right / cellSize; ++column)
                visit(cells[std::size_t(row) * std::size_t(columns) + std::size_t(column)]);
    }

    BasePoint lowerLeft;
    int columns;
    std::vector<std::vector<int>> cells;
};

} // namespace kiv::math::edges
