#pragma once

#include "utility/OptBoundary.h"

#include <algorithm>

namespace kiv::math::edges {

/// A spatial index. It stores numbers together with their bounding boxes, and finds the boxes near a given
/// box without comparing all of them.
class BoxGrid {
public:
    /// Creates an index for boxes inside the rectangle with the opposite corners `low` and `high`.
    BoxGrid(BasePoint low, BasePoint high)
        : low(low), columns((high.x - low.x) / side + 1),
          cells(std::size_t(columns) * std::size_t((high.y - low.y) / side + 1)) {}

    /// Adds a number with its bounding box. `a` and `b` are two opposite corners of the box.
    void add(int thing, BasePoint a, BasePoint b) {
        forCells(a, b, [&](std::vector<int>& cell) { cell.push_back(thing); });
    }
    /// Calls `visit` for each number whose bounding box may touch the box from `a` to `b`. Some numbers may
    /// be visited several times.
    template <class Visit>
    void visit(BasePoint a, BasePoint b, Visit visit) {
        forCells(a, b, [&](std::vector<int>& cell) { std::for_each(cell.begin(), cell.end(), visit); });
    }

private:
    static constexpr int side = 32;

    template <class Visit>
    void forCells(BasePoint a, BasePoint b, Visit visit) {
        auto [left, right] = std::minmax({a.x - low.x, b.x - low.x});
        auto [bottom, top] = std::minmax({a.y - low.y, b.y - low.y});
        for (int row = bottom / side; row <= top / side; ++row)
            for (int column = left / side; column <= right / side; ++column)
                visit(cells[std::size_t(row) * std::size_t(columns) + std::size_t(column)]);
    }

    BasePoint low;
    int columns;
    std::vector<std::vector<int>> cells;
};

} // namespace kiv::math::edges
