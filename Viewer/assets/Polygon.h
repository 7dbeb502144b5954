#pragma once

#include "utility/Geometry.h"

#include <box2d/box2d.h>

#include <optional>
#include <variant>
#include <vector>

namespace pagemoor {

/// A polygon that the physics library takes, or none: it ends the process on outlines without area, with
/// fewer than three corners or with more than eight, and on those that are tiny for their way from the body.
std::optional<b2PolygonShape> makePolygon(std::vector<b2Vec2> corners);
/// The same for circles.
std::optional<b2CircleShape> makeCircle(b2Vec2 centre, float radius);

/// Corners count as inside. An outline may cross itself.
bool poligonContainPoint(const std::vector<b2Vec2>& corners, b2Vec2 point);
/// Outlines as the physics library takes them.
std::vector<std::vector<b2Vec2>> TransformVector(const std::vector<std::vector<kiv::math::Point>>& outlines,
                                                 float pointsPerMetre = 1);

/// A piece of what a body is made of.
using Outline = std::variant<b2PolygonShape, b2CircleShape>;
inline const b2Shape& shapeOf(const Outline& outline) {
    return std::visit([](const b2Shape& shape) -> const b2Shape& { return shape; }, outline);
}

} // namespace pagemoor
