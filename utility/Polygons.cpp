/*
 * Answers geometric questions about integer points and rebuilds a boundary from merged areas. The
 * free functions keep no state and mostly rest on the sign of `orientation`, which tells to which
 * side three points turn. `reducePolylines` instead replaces the object's own polylines with the
 * outlines that Clipper computes.
 */
#include "utility/Polygons.h"

#include <algorithm>
#include <clipper.hpp>
#include <tuple>

namespace kiv::math::edges {

bool isConvex(const std::vector<BasePoint>& points) {
    if (points.size() <= 3) return true;
    auto turnsLeft = [&](std::size_t i) {
        return orientation(points[i], points[(i + 1) % points.size()], points[(i + 2) % points.size()]) > 0;
    };
    for (std::size_t i = 1; i < points.size(); ++i)
        if (turnsLeft(i) != turnsLeft(0)) return false;
    return true;
}

bool isCounterClockwise(const std::vector<BasePoint>& points) {
    std::int64_t area = 0;
    for (std::size_t i = 0; i < points.size(); ++i) area += points[i].cross(points[(i + 1) % points.size()]);
    return area > 0;
}

std::int64_t getSquaredDistanceToLine(BasePoint a, BasePoint b, BasePoint p) {
    const std::int64_t length2 = (b - a).dist2();
    // This is twice the triangle's area, or base times height, so its square over `length2` is the
    // squared height. For (0,0), (4,0) and p = (1,3): 12 * 12 / 16 = 9.
    const double area = double(orientation(a, b, p));
    return length2 ? std::int64_t(area * area / double(length2)) : (p - a).dist2();
}

std::vector<BasePoint> convexHull(std::vector<BasePoint> points) {
    std::ranges::sort(points, {}, [](BasePoint p) { return std::tuple(p.x, p.y); });
    std::vector<BasePoint> hull;
    auto add = [&](BasePoint p, std::size_t fixed) {
        // Collinear and duplicate points are dropped too. `fixed` protects the start point, and in
        // the second pass the finished lower hull.
        while (hull.size() > fixed && orientation(hull[hull.size() - 2], hull.back(), p) <= 0)
            hull.pop_back();
        hull.push_back(p);
    };
    for (BasePoint p : points) add(p, 1);
    std::size_t lower = hull.size();
    for (auto p = points.rbegin(); p != points.rend(); ++p)
        if (p != points.rbegin()) add(*p, lower);
    return hull;
}

void OptBoundary::reducePolylines() {
    ClipperLib::Clipper clipper;
    for (const Polyline& polyline : polylines) {
        ClipperLib::Path path;
        for (BasePoint p : polyline.getPoints()) path.emplace_back(p.x, p.y);
        clipper.AddPath(path, ClipperLib::ptSubject, true);
    }
    ClipperLib::PolyTree areas;
    clipper.Execute(ClipperLib::ctUnion, areas, ClipperLib::pftEvenOdd, ClipperLib::pftEvenOdd);
    clear();
    for (auto* area = areas.GetFirst(); area; area = area->GetNext()) {
        // Holes are dropped, but an area inside a hole is still visited and becomes its own
        // polyline.
        if (area->IsHole()) continue;
        Polyline polyline;
        for (const auto& p : area->Contour) polyline.addPoint(int(p.X), int(p.Y));
        addPolyline(polyline);
    }
}

} // namespace kiv::math::edges
