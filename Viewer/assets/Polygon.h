#pragma once

#include "utility/Geometry.h"

#include <box2d/box2d.h>

#include <optional>
#include <variant>
#include <vector>

namespace pagemoor {

/// Creates a polygon for the physics library. Returns an empty value if the library would end the process
/// because of this polygon. This happens if the polygon has no area, or fewer than 3 or more than 8 corners.
/// It also happens if the polygon is tiny compared with its distance from the origin of the body.
std::optional<b2PolygonShape> createPolygon(std::vector<b2Vec2> corners);
/// Creates a circle for the physics library. Returns an empty value if the circle is too small, too large, or
/// too far from the origin of its body.
std::optional<b2CircleShape> createCircle(b2Vec2 centre, float radius);

/// Returns whether a point is inside a polygon. The corners count as inside. The outline of the polygon may
/// cross itself.
bool poligonContainPoint(const std::vector<b2Vec2>& corners, b2Vec2 point);
/// Converts the coordinates of outlines from points to metres, for the physics library.
std::vector<std::vector<b2Vec2>> TransformVector(const std::vector<std::vector<kiv::math::Point>>& outlines,
                                                 float pointsPerMetre = 1);

/// A polygon or a circle that is a part of a physics body.
using Outline = std::variant<b2PolygonShape, b2CircleShape>;
inline const b2Shape& getB2Shape(const Outline& outline) {
    return std::visit([](const b2Shape& shape) -> const b2Shape& { return shape; }, outline);
}

} // namespace pagemoor
