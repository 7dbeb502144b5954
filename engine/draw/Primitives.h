#pragma once

#include "engine/draw/Renderer.h"

/// Plain shapes, drawn from inside a node's `draw`. Points and lengths are in the node's space, which
/// `toScreen` leads out of.
namespace engine::primitives {

void rectangle(Renderer& renderer, const Affine& toScreen, const Rect& rect, Color4 color,
               Blend blend = Blend::Premultiplied);
void line(Renderer& renderer, const Affine& toScreen, Point from, Point to, float width, Color4 color);
/// Filled; the corners go once around a convex shape.
void polygon(Renderer& renderer, const Affine& toScreen, std::span<const Point> corners, Color4 color);
/// Filled, with `segments` corners.
void circle(Renderer& renderer, const Affine& toScreen, Point centre, float radius, Color4 color,
            unsigned segments = 48);

} // namespace engine::primitives
