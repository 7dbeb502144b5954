#pragma once

#include <cstdint>
#include <vector>

/// The outlines of what can be seen in a picture, for the finger that looks for it.
/// Points are whole pixels, the lower left one is (0, 0).
namespace kiv::math::edges {

struct BasePoint {
    int x = 0, y = 0;

    constexpr BasePoint operator+(BasePoint o) const { return {x + o.x, y + o.y}; }
    constexpr BasePoint operator-(BasePoint o) const { return {x - o.x, y - o.y}; }
    constexpr bool operator==(const BasePoint&) const = default;
    constexpr std::int64_t inner(BasePoint o) const { return std::int64_t(x) * o.x + std::int64_t(y) * o.y; }
    /// Above 0 when the other one lies to the left.
    constexpr std::int64_t cross(BasePoint o) const { return std::int64_t(x) * o.y - std::int64_t(y) * o.x; }
    constexpr std::int64_t dist2() const { return inner(*this); }
    float dist() const;
};

/// Above 0 when the way from `a` over `b` to `c` turns left, 0 when it goes straight on or back.
constexpr std::int64_t turn(BasePoint a, BasePoint b, BasePoint c) { return (b - a).cross(c - a); }

/// A closed line: the last point leads back to the first.
class Polyline {
public:
    Polyline() = default;
    explicit Polyline(const std::vector<BasePoint>& points) {
        for (BasePoint p : points) addPoint(p);
    }

    /// What lies further out than any picture is drawn in to where numbers still fit.
    void addPoint(BasePoint p);
    void addPoint(int x, int y) { addPoint({x, y}); }
    int count() const { return int(points.size()); }
    BasePoint getPoint(int index) const { return points[std::size_t(index)]; }
    const std::vector<BasePoint>& getPoints() const { return points; }

    /// A point on the line between two neighbouring areas belongs to exactly one of them.
    bool isPointInPolygon(BasePoint p) const;

    /// Whether this line goes around something that cannot be seen.
    bool isHole() const { return hole; }
    /// The lines inside this one, by their places in the set.
    const std::vector<int>& getNested() const { return nested; }

private:
    friend class OptBoundary;

    std::vector<BasePoint> points;
    BasePoint lowest, highest; ///< corners of the box around the points
    std::vector<int> nested;
    bool hole = false;
};

/// All outlines of one picture.
class OptBoundary {
public:
    /// Holds the outlines of a picture of RGBA bytes, row by row from the top, and nothing else. Without
    /// alpha that is its frame. Specks are left out, and lines are straightened by up to ten pixels.
    void createPoints(const std::uint8_t* pixels, int width, int height, bool hasAlpha);

    int count() const { return int(polylines.size()); }
    const Polyline& get(int n) const { return polylines[std::size_t(n)]; }
    void addPolyline(const Polyline& polyline) { polylines.push_back(polyline); }
    void clear() { polylines.clear(); }
    /// Joins lines that overlap, and keeps what goes around the outside of each area.
    void reducePolylines();

    /// Whether a point is within a line, but not within a hole in it.
    bool collides(float x, float y) const;

private:
    std::vector<Polyline> polylines;
};

} // namespace kiv::math::edges
