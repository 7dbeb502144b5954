#include "Viewer/pm/book/page/item/Behavior/Polygon.h"

#include <cmath>

namespace pagemoor {

std::optional<b2PolygonShape> makePolygon(std::vector<b2Vec2> corners) {
    // The library itself drops corners that lie this close together, and then may have too few left.
    constexpr float closest = 0.5f * b2_linearSlop;
    std::vector<b2Vec2> apart;
    for (b2Vec2 corner : corners) {
        if (!corner.IsValid()) return std::nullopt;
        bool known = false;
        for (b2Vec2 other : apart) known = known || b2Distance(corner, other) < closest;
        if (!known) apart.push_back(corner);
    }
    if (apart.size() < 3 || apart.size() > b2_maxPolygonVertices) return std::nullopt;

    // Corners on one line make no polygon, however far apart they are.
    float widest = 0;
    b2Vec2 base = apart[1] - apart[0];
    for (b2Vec2 corner : apart)
        widest = std::max(widest, std::abs(b2Cross(base, corner - apart[0])) / base.Length());
    if (widest < b2_linearSlop) return std::nullopt;

    b2PolygonShape polygon;
    polygon.Set(apart.data(), int(apart.size()));
    return polygon;
}

} // namespace pagemoor
