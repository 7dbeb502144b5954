#pragma once

#include "engine/Renderer.h"

/// Plain shapes with smooth edges, drawn from inside a node's `draw`. Points are in the node's space, which
/// `toScreen` leads out of.
namespace engine::primitives {

void line(Renderer& renderer, const Affine& toScreen, Point from, Point to, float width, Color4 color);
/// Filled; corners in either order around a convex shape.
void polygon(Renderer& renderer, const Affine& toScreen, std::span<const Point> corners, Color4 color);
/// Filled, of `segments` corners.
void circle(Renderer& renderer, const Affine& toScreen, Point centre, float radius, Color4 color,
            unsigned segments = 48);

} // namespace engine::primitives
