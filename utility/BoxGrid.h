#pragma once

#include "utility/OptBoundary.h"

#include <algorithm>

namespace kiv::math::edges {

/// Things by where they lie, so that those that may touch are found without asking all.
class BoxGrid {
public:
    /// For things within the box from `low` to `high`.
    BoxGrid(BasePoint low, BasePoint high)
        : low(low), columns((high.x - low.x) / side + 1),
          cells(std::size_t(columns) * std::size_t((high.y - low.y) / side + 1)) {}

    /// `a` and `b` are any two opposite corners.
    void add(int thing, BasePoint a, BasePoint b) {
        forCells(a, b, [&](std::vector<int>& cell) { cell.push_back(thing); });
    }
    /// Visits all that lie near the box from `a` to `b`, some of them more than once.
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
