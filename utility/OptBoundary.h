#pragma once

#include <cstdint>
#include <vector>

/// The outlines of the visible parts of an image. They show whether a finger touches the image or only a
/// transparent area. Points are whole pixels, with (0, 0) at the lower left.
namespace kiv::math::edges {

struct BasePoint {
    int x = 0, y = 0;

    constexpr BasePoint operator+(BasePoint o) const { return {x + o.x, y + o.y}; }
    constexpr BasePoint operator-(BasePoint o) const { return {x - o.x, y - o.y}; }
    constexpr bool operator==(const BasePoint&) const = default;
    constexpr std::int64_t inner(BasePoint o) const { return std::int64_t(x) * o.x + std::int64_t(y) * o.y; }
    /// Returns a positive value if `o` points to the left of this vector, and a negative value if it points
    /// to the right.
    constexpr std::int64_t cross(BasePoint o) const { return std::int64_t(x) * o.y - std::int64_t(y) * o.x; }
    constexpr std::int64_t dist2() const { return inner(*this); }
    float dist() const;
};

/// Returns a positive value if the path from `a` over `b` to `c` turns left, a negative value if it turns
/// right, and 0 if all three points are on one line.
constexpr std::int64_t orientation(BasePoint a, BasePoint b, BasePoint c) { return (b - a).cross(c - a); }

/// A closed line. Its last point is connected to its first point.
class Polyline {
public:
    Polyline() = default;
    explicit Polyline(const std::vector<BasePoint>& points) {
        for (BasePoint p : points) addPoint(p);
    }

    /// Adds a point. Its coordinates are limited to a range in which later calculations cannot overflow.
    void addPoint(BasePoint p);
    void addPoint(int x, int y) { addPoint({x, y}); }
    int count() const { return int(points.size()); }
    BasePoint getPoint(int index) const { return points[std::size_t(index)]; }
    const std::vector<BasePoint>& getPoints() const { return points; }

    /// Returns whether the point is in the area that the line surrounds. If two areas share an edge, a point
    /// on this edge belongs to exactly one of them.
    bool isPointInPolygon(BasePoint p) const;

    /// Returns whether this line surrounds a transparent hole in a visible area.
    bool isHole() const { return hole; }
    /// Returns the outlines in the area that this line surrounds, as indexes for `OptBoundary::get`.
    const std::vector<int>& getNested() const { return nestedPolylineIndexes; }

private:
    friend class OptBoundary;

    std::vector<BasePoint> points;
    BasePoint minCorner, maxCorner; ///< the corners of the bounding box
    std::vector<int> nestedPolylineIndexes;
    bool hole = false;
};

/// All outlines of one image.
class OptBoundary {
public:
    /// Replaces all outlines by those of an image. `pixels` contains RGBA bytes, row by row from the top. If
    /// the image has no alpha channel, the only outline is a rectangle around the whole image. Tiny visible
    /// areas are ignored. The outlines are simplified, and may differ from the exact border by up to ten
    /// pixels.
    void createPoints(const std::uint8_t* pixels, int width, int height, bool hasAlpha);

    int count() const { return int(polylines.size()); }
    const Polyline& get(int n) const { return polylines[std::size_t(n)]; }
    void addPolyline(const Polyline& polyline) { polylines.push_back(polyline); }
    void clear() { polylines.clear(); }
    /// Merges adjacent areas and removes all holes. Parts that are covered by two areas are left out.
    void reducePolylines();

    /// Returns whether a point is in a visible area of the image.
    bool collides(float x, float y) const;

private:
    std::vector<Polyline> polylines;
};

} // namespace kiv::math::edges
