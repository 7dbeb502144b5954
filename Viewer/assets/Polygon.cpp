#include "Viewer/assets/Polygon.h"

#include <cmath>

namespace pagemoor {

namespace {

/// Returns an empty value if the physics library cannot calculate the inertia of the shape. The library
/// subtracts two numbers in single precision. The result is wrong if the numbers are almost equal. This
/// happens if a small shape is far from the origin of its body.
template <class T>
std::optional<T> checkInertia(const T& shape) {
    constexpr float smallestPart = 1e-5f;
    b2MassData data;
    shape.ComputeMass(&data, 1);
    float own = data.I - data.mass * b2Dot(data.center, data.center);
    return b2IsValid(data.I) && own > smallestPart * data.I ? std::optional(shape) : std::nullopt;
}

/// The largest coordinate in metres that is accepted. All pages are smaller. With larger numbers, the library
/// would calculate infinite results.
constexpr float maxCoordinate = 1e6f;
bool isWithinLimits(b2Vec2 p) { return std::abs(p.x) < maxCoordinate && std::abs(p.y) < maxCoordinate; }

} // namespace

std::optional<b2PolygonShape> createPolygon(std::vector<b2Vec2> corners) {
    // The library merges corners that are closer than this distance. Do the same here first, to find out
    // whether enough corners remain.
    constexpr float closest = 0.5f * b2_linearSlop;
    std::vector<b2Vec2> apart;
    for (b2Vec2 corner : corners) {
        if (!isWithinLimits(corner)) return std::nullopt;
        bool known = false;
        for (b2Vec2 other : apart) known = known || b2Distance(corner, other) < closest;
        if (!known) apart.push_back(corner);
    }
    if (apart.size() < 3 || apart.size() > b2_maxPolygonVertices) return std::nullopt;

    // Corners on one line do not form a polygon.
    float widest = 0;
    b2Vec2 base = apart[1] - apart[0];
    for (b2Vec2 corner : apart)
        widest = std::max(widest, std::abs(b2Cross(base, corner - apart[0])) / base.Length());
    if (widest < b2_linearSlop) return std::nullopt;

    b2PolygonShape polygon;
    polygon.Set(apart.data(), int(apart.size()));
    return checkInertia(polygon);
}

bool poligonContainPoint(const std::vector<b2Vec2>& corners, b2Vec2 point) {
    int turns = 0;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        b2Vec2 from = corners[i], to = corners[(i + 1) % corners.size()];
        if (from == point) return true;
        float isLeft = b2Cross(to - from, point - from);
        if (from.y <= point.y)
            turns += to.y > point.y && isLeft > 0;
        else
            turns -= to.y <= point.y && isLeft < 0;
    }
    return turns != 0;
}

std::vector<std::vector<b2Vec2>> TransformVector(const std::vector<std::vector<kiv::math::Point>>& outlines,
                                                 float pointsPerMetre) {
    std::vector<std::vector<b2Vec2>> transformed;
    for (const auto& outline : outlines) {
        auto& corners = transformed.emplace_back();
        for (auto [x, y] : outline) corners.emplace_back(x / pointsPerMetre, y / pointsPerMetre);
    }
    return transformed;
}

std::optional<b2CircleShape> createCircle(b2Vec2 centre, float radius) {
    if (!isWithinLimits(centre) || !(radius > 0 && radius < maxCoordinate)) return std::nullopt;
    b2CircleShape circle;
    circle.m_p = centre;
    circle.m_radius = radius;
    return checkInertia(circle);
}

} // namespace pagemoor
