#pragma once

#include <box2d/box2d.h>

#include <optional>
#include <vector>

namespace pagemoor {

/// A polygon that the physics library takes, or none: it ends the process on outlines without area, with
/// fewer than three corners or with more than eight.
std::optional<b2PolygonShape> makePolygon(std::vector<b2Vec2> corners);

} // namespace pagemoor
