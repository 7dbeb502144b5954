#include "utility/Simplify.h"

#include "utility/SpatialIndex.h"

#include <algorithm>

namespace kiv::math::edges {

namespace {

using Points = std::vector<BasePoint>;

std::int64_t distPointSegment2(BasePoint a, BasePoint b, BasePoint p) {
    std::int64_t d = (b - a).dist2();
    if (d == 0) return (p - a).dist2();
    float u = float((p - a).inner(b - a)) / float(d);
    if (u < 0) return (p - a).dist2();
    if (u > 1) return (p - b).dist2();
    BasePoint foot = a + BasePoint{int(float(b.x - a.x) * u), int(float(b.y - a.y) * u)};
    return (p - foot).dist2();
}

/// Returns the index of the next point after `from` that is kept. The points between these two can be
/// removed, because they are close enough to the straight line between them. The binary search is fast, but
/// sometimes keeps more points than necessary.
std::size_t findNextKept(const Points& points, std::size_t from, std::int64_t tolerance2) {
    auto fits = [&](std::size_t to) {
        for (std::size_t k = from + 1; k < to; ++k)
            if (distPointSegment2(points[from], points[to], points[k]) > tolerance2) return false;
        return true;
    };
    std::size_t last = points.size() - 1, span = last - from, to = from + span / 2;
    while (span != 0) {
        bool good = fits(to);
        span /= 2;
        if (good) {
            to = std::min(to + span, last);
        } else {
            span = std::max<std::size_t>(span, 1);
            to -= span;
        }
    }
    return to;
}

/// A closed line that is being simplified.
struct Line {
    const Points& allPoints;
    std::vector<std::size_t> keptIndexes; ///< the indexes of the points in `allPoints` that are kept

    Line(const Points& all, std::int64_t tolerance2) : allPoints(all), keptIndexes{0} {
        Points closed = all;
        closed.push_back(all.front());
        while (closed.size() - 1 - keptIndexes.back() >= 2)
            keptIndexes.push_back(findNextKept(closed, keptIndexes.back(), tolerance2));
        if (keptIndexes.back() == all.size()) keptIndexes.pop_back();
    }

    BasePoint start(std::size_t edge) const { return allPoints[keptIndexes[edge]]; }
    BasePoint end(std::size_t edge) const { return allPoints[keptIndexes[(edge + 1) % keptIndexes.size()]]; }
    bool areNeighbours(std::size_t a, std::size_t b) const {
        return (a + 1) % keptIndexes.size() == b || (b + 1) % keptIndexes.size() == a;
    }
    /// Returns the index of the point in the middle between the two ends of an edge. The simplification has
    /// removed this point. If the ends are neighbours, returns the first end.
    std::size_t getMiddlePoint(std::size_t edge) const {
        return (keptIndexes[edge] +
                (edge + 1 < keptIndexes.size() ? keptIndexes[edge + 1] : allPoints.size())) /
               2;
    }
};

struct Edge {
    std::size_t line, number;
    bool crosses = false;
};

std::vector<Edge> findCrossings(const std::vector<Line>& lines) {
    std::vector<Edge> edges;
    BasePoint low = lines[0].start(0), high = low;
    for (std::size_t line = 0; line < lines.size(); ++line)
        for (std::size_t number = 0; number < lines[line].keptIndexes.size(); ++number) {
            edges.push_back({line, number});
            BasePoint p = lines[line].start(number);
            low = {std::min(low.x, p.x), std::min(low.y, p.y)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y)};
        }
    SpatialIndex grid(low, high);
    for (std::size_t i = 0; i < edges.size(); ++i) {
        Edge& edge = edges[i];
        BasePoint a = lines[edge.line].start(edge.number), b = lines[edge.line].end(edge.number);
        grid.visitNearby(a, b, [&](int before) {
            Edge& other = edges[std::size_t(before)];
            const Line& line = lines[other.line];
            bool neighbours = edge.line == other.line && line.areNeighbours(edge.number, other.number);
            if (!neighbours && !(edge.crosses && other.crosses) &&
                doSegmentIntersect(a, b, line.start(other.number), line.end(other.number)))
                edge.crosses = other.crosses = true;
        });
        grid.add(int(i), a, b);
    }
    return edges;
}

/// If two simplified edges cross, restores a removed point in the middle of each edge. Returns whether a
/// point was restored.
bool restorePoints(std::vector<Line>& lines) {
    bool refined = false;
    std::vector<std::vector<std::size_t>> kept(lines.size());
    for (const Edge& edge : findCrossings(lines)) {
        const Line& line = lines[edge.line];
        kept[edge.line].push_back(line.keptIndexes[edge.number]);
        std::size_t middle = line.getMiddlePoint(edge.number);
        bool flat = line.keptIndexes.size() < 3; // a line with only two points would enclose no area
        if (!(edge.crosses || flat) || middle == line.keptIndexes[edge.number]) continue;
        kept[edge.line].push_back(middle);
        refined = true;
    }
    for (std::size_t i = 0; i < lines.size(); ++i) lines[i].keptIndexes = std::move(kept[i]);
    return refined;
}

} // namespace

bool doSegmentIntersect(BasePoint a, BasePoint b, BasePoint c, BasePoint d) {
    BasePoint r = b - a, s = d - c, q = c - a;
    std::int64_t den = r.cross(s), t = q.cross(s), u = q.cross(r);
    if (den < 0) den = -den, t = -t, u = -u;
    return den != 0 && t >= 0 && t <= den && u >= 0 && u <= den;
}

std::vector<BasePoint> reducePointsInLine(const std::vector<BasePoint>& points) {
    Points kept;
    for (std::size_t i = 0; i < points.size(); ++i)
        if (i == 0 || orientation(kept.back(), points[i], points[(i + 1) % points.size()]) != 0)
            kept.push_back(points[i]);
    return kept;
}

std::vector<Points> simplify(const std::vector<Points>& lines, int tolerance) {
    std::vector<Line> simple;
    for (const Points& line : lines)
        if (!line.empty()) simple.emplace_back(line, std::int64_t(tolerance) * tolerance);
    // A simplified line may cross another line or itself. Removed points are restored until there are no new
    // crossings.
    while (!simple.empty() && restorePoints(simple)) {
    }
    std::vector<Points> result;
    for (const Line& line : simple) {
        result.emplace_back();
        for (std::size_t i : line.keptIndexes) result.back().push_back(line.allPoints[i]);
    }
    return result;
}

} // namespace kiv::math::edges
