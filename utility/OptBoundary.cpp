#include "utility/OptBoundary.h"

#include "utility/Polygons.h"
#include "utility/Simplify.h"
#include "utility/SpatialIndex.h"
#include "utility/TimeMeasure.h"

#include <algorithm>
#include <cmath>

namespace kiv::math::edges {

namespace {

using util::timeMeasure::TimeMeasure;

constexpr std::uint8_t maxInvisibleAlpha = 30;
constexpr int maxIgnoredPixels = 20;
constexpr int simplifyTolerance = 10;

/// A byte for each pixel of an image, and for a border of one pixel around the image.
class PixelMap {
public:
    PixelMap(int width, int height)
        : rowLength(width + 2), bytes(std::size_t(rowLength) * std::size_t(height + 2)) {}

    std::uint8_t& at(BasePoint p) {
        return bytes[std::size_t(p.y + 1) * std::size_t(rowLength) + std::size_t(p.x + 1)];
    }

private:
    int rowLength;
    std::vector<std::uint8_t> bytes;
};

/// The offsets to the eight neighbours of a pixel, counter-clockwise from the right.
constexpr BasePoint directions[] = {{1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};

constexpr std::uint8_t isEdge = 1, isGrouped = 2;

/// Marks the edge pixels in `map` and returns them, row by row from the top. Edge pixels are the transparent
/// pixels next to a visible pixel. At the border of the image, the visible pixels themselves are edge pixels.
/// A pixel is visible if its alpha is greater than `lastTransparent`.
std::vector<BasePoint> findEdgePoints(const std::uint8_t* pixels, int width, int height, PixelMap& map,
                                      std::uint8_t lastTransparent) {
    TimeMeasure measure("AddEdgeWithAlpha");
    std::vector<std::uint8_t> above(std::size_t(width) + 2), here = above, below = above;
    auto readRow = [&](int y, std::vector<std::uint8_t>& row) {
        if (y < 0) return std::fill(row.begin(), row.end(), 0);
        const std::uint8_t* alpha = pixels + std::size_t(height - 1 - y) * std::size_t(width) * 4 + 3;
        for (int x = 0; x < width; ++x) row[x + 1] = alpha[x * 4] > lastTransparent;
    };
    readRow(height - 1, here);
    std::vector<BasePoint> points;
    for (int y = height - 1; y >= 0; --y) {
        readRow(y - 1, below);
        std::uint8_t* edge = &map.at({-1, y});
        for (int x = 1; x <= width; ++x)
            edge[x] = std::uint8_t((here[x] ^ 1) & (here[x - 1] | here[x + 1] | below[x] | above[x]));
        edge[1] |= here[1];
        edge[width] |= here[width];
        if (y == 0 || y == height - 1)
            for (int x = 1; x <= width; ++x) edge[x] |= here[x];
        for (int x = 1; x <= width; ++x)
            if (edge[x]) points.push_back({x - 1, y});
        above.swap(here);
        here.swap(below);
    }
    return points;
}

std::vector<BasePoint> getFrameCorners(int width, int height) {
    return {{0, 0}, {width - 1, 0}, {width - 1, height - 1}, {0, height - 1}};
}

struct Group {
    int count = 0;
    BasePoint start; ///< the rightmost pixel, or the lowest of them if there are several
};

/// Marks all edge pixels that are connected to `first` as one group. Diagonal neighbours are connected too.
/// Returns the number of these pixels and the start of their outline.
Group collectGroup(BasePoint first, PixelMap& map) {
    Group group{0, first};
    std::vector<BasePoint> open{first};
    map.at(first) |= isGrouped;
    while (!open.empty()) {
        BasePoint p = open.back();
        open.pop_back();
        ++group.count;
        if (p.x > group.start.x || (p.x == group.start.x && p.y < group.start.y)) group.start = p;
        for (BasePoint d : directions) {
            std::uint8_t& neighbour = map.at(p + d);
            if (neighbour != isEdge) continue;
            neighbour |= isGrouped;
            open.push_back(p + d);
        }
    }
    return group;
}

/// Follows the edge pixels of a group once, counter-clockwise, and returns them as a line.
std::vector<BasePoint> traceOutline(const Group& group, PixelMap& map) {
    std::vector<BasePoint> line{group.start};
    // The limit prevents an endless loop. Each pixel can be reached at most once from each of its eight
    // neighbours.
    std::size_t longest = std::size_t(group.count) * 8;
    for (int direction = 0; line.size() < longest;) {
        int tried = 0;
        while (tried < 8 && !map.at(line.back() + directions[(direction + tried) % 8])) ++tried;
        int taken = (direction + tried) % 8;
        BasePoint next = line.back() + directions[taken];
        if (tried == 8 || next == group.start) break;
        line.push_back(next);
        direction = (taken + 5) % 8;
    }
    return line;
}

} // namespace

float BasePoint::dist() const { return std::sqrt(float(dist2())); }

void Polyline::addPoint(BasePoint p) {
    constexpr int most = 1 << 29;
    p = {std::clamp(p.x, -most, most), std::clamp(p.y, -most, most)};
    if (points.empty()) minCorner = maxCorner = p;
    minCorner = {std::min(minCorner.x, p.x), std::min(minCorner.y, p.y)};
    maxCorner = {std::max(maxCorner.x, p.x), std::max(maxCorner.y, p.y)};
    points.push_back(p);
}

bool Polyline::isPointInPolygon(BasePoint p) const {
    if (points.empty() || p.x < minCorner.x || p.x > maxCorner.x || p.y < minCorner.y || p.y > maxCorner.y)
        return false;
    bool inside = false;
    BasePoint a = points.back();
    for (BasePoint b : points) {
        // Checks on which side of the edge from `a` to `b` the point lies. If two areas share this edge, a
        // point on the edge is inside exactly one of them.
        if ((a.y > p.y) != (b.y > p.y)) {
            std::int64_t side = orientation(a, b, p);
            if (b.y > a.y ? side > 0 : side < 0) inside = !inside;
        }
        a = b;
    }
    return inside;
}

std::vector<BasePoint> addEdge(const std::uint8_t* pixels, int width, int height, bool hasAlpha) {
    if (width <= 0 || height <= 0) return {};
    if (!hasAlpha) return getFrameCorners(width, height);
    PixelMap map(width, height);
    return findEdgePoints(pixels, width, height, map, 0);
}

void OptBoundary::createPoints(const std::uint8_t* pixels, int width, int height, bool hasAlpha) {
    clear();
    if (width <= 0 || height <= 0) return;
    if (!hasAlpha) {
        addPolyline(Polyline(getFrameCorners(width, height)));
        return;
    }
    PixelMap map(width, height);
    std::vector<BasePoint> points = findEdgePoints(pixels, width, height, map, maxInvisibleAlpha);
    std::vector<std::vector<BasePoint>> lines;
    for (auto p = points.rbegin(); p != points.rend(); ++p) {
        if (map.at(*p) & isGrouped) continue;
        Group group = collectGroup(*p, map);
        if (group.count > maxIgnoredPixels) lines.push_back(reducePointsInLine(traceOutline(group, map)));
    }
    for (const auto& line : simplify(lines, simplifyTolerance)) addPolyline(Polyline(line));
    SpatialIndex grid({0, 0}, {width, height});
    for (int q = 0; q < count(); ++q) grid.add(q, get(q).minCorner, get(q).maxCorner);
    for (int p = 0; p < count(); ++p) {
        BasePoint start = get(p).getPoint(0);
        grid.visitNearby(start, start, [&](int q) {
            if (p == q || !get(q).isPointInPolygon(start)) return;
            polylines[std::size_t(q)].nestedPolylineIndexes.push_back(p);
            polylines[std::size_t(p)].hole = !get(p).hole;
        });
    }
}

bool OptBoundary::collides(float x, float y) const {
    if (!(std::abs(x) < 1e9f && std::abs(y) < 1e9f)) return false;
    BasePoint p{int(x), int(y)};
    bool inside = false;
    for (const Polyline& polyline : polylines) inside ^= polyline.isPointInPolygon(p);
    return inside;
}

} // namespace kiv::math::edges
