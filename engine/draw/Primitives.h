#pragma once

#include "engine/draw/Renderer.h"

/// Functions that draw plain shapes. They are called from `Node::draw`, which provides `renderer` and
/// `toScreen`. Points and lengths are in the coordinate system of the node.
namespace engine::primitives {

void fillRectangle(Renderer& renderer, const Affine& toScreen, const Rect& rect, Color4 color,
                   Blend blend = Blend::Premultiplied);
void drawLine(Renderer& renderer, const Affine& toScreen, Point from, Point to, float width, Color4 color);
/// Fills a convex polygon. `corners` must follow its outline.
void fillPolygon(Renderer& renderer, const Affine& toScreen, std::span<const Point> corners, Color4 color);
/// Fills a circle, which is drawn as a polygon with `segments` corners.
void fillCircle(Renderer& renderer, const Affine& toScreen, Point centre, float radius, Color4 color,
                unsigned segments = 48);

} // namespace engine::primitives
