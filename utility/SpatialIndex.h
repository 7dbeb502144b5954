#pragma once

#include "utility/OptBoundary.h"

#include <algorithm>

namespace kiv::math::edges {

/// A spatial index. It stores numbers together with their bounding boxes, and finds the boxes near a given
/// box without comparing all of them.
class SpatialIndex {
public:
    /// Creates an index for boxes inside the rectangle with the opposite corners `low` and `high`.
    SpatialIndex(BasePoint low, BasePoint high)
        : lowerLeft(low), columns((high.x - low.x) / cellSize + 1),
          cells(std::size_t(columns) * std::size_t((high.y - low.y) / cellSize + 1)) {}

    /// Adds a number with its bounding box. `a` and `b` are two opposite corners of the box.
    void add(int id, BasePoint a, BasePoint b) {
        visitCells(a, b, [&](std::vector<int>& cell) { cell.push_back(id); });
    }
    /// Calls `visit` for each number whose bounding box may touch the box from `a` to `b`. Some numbers may
    /// be visited several times.
    template <class Visit>
    void visitNearby(BasePoint a, BasePoint b, Visit visit) {
        visitCells(a, b, [&](std::vector<int>& cell) { std::for_each(cell.begin(), cell.end(), visit); });
    }

private:
    static constexpr int cellSize = 32;

    template <class Visit>
    void visitCells(BasePoint a, BasePoint b, Visit visit) {
        auto [left, right] = std::minmax({a.x - lowerLeft.x, b.x - lowerLeft.x});
        auto [bottom, top] = std::minmax({a.y - lowerLeft.y, b.y - lowerLeft.y});
        for (int row = bottom / cellSize; row <= top / cellSize; ++row)
            for (int column = left / cellSize; column <= right / cellSize; ++column)
                visit(cells[std::size_t(row) * std::size_t(columns) + std::size_t(column)]);
    }

    BasePoint lowerLeft;
    int columns;
    std::vector<std::vector<int>> cells;
};

} // namespace kiv::math::edges
