#include "engine/draw/Primitives.h"

#include <numbers>

namespace engine::primitives {

namespace {

Vertex corner(const Affine& toScreen, Point p, Color4 color) {
    Point onScreen = toScreen(p);
    return {onScreen.x, onScreen.y, 0, 0, color};
}

} // namespace

void fillRectangle(Renderer& renderer, const Affine& toScreen, const Rect& rect, Color4 color, Blend blend) {
    renderer.drawQuad({corner(toScreen, {rect.minX(), rect.minY()}, color),
                       corner(toScreen, {rect.maxX(), rect.minY()}, color),
                       corner(toScreen, {rect.minX(), rect.maxY()}, color),
                       corner(toScreen, {rect.maxX(), rect.maxY()}, color)},
                      nullptr, blend);
}

void drawLine(Renderer& renderer, const Affine& toScreen, Point from, Point to, float width, Color4 color) {
    Point way = to - from;
    float length = way.length();
    if (!(length > 0)) return;
    Point side = Point{-way.y, way.x} * (width / 2 / length);
    renderer.drawQuad({corner(toScreen, from - side, color), corner(toScreen, to - side, color),
                       corner(toScreen, from + side, color), corner(toScreen, to + side, color)},
                      nullptr);
}

void fillPolygon(Renderer& renderer, const Affine& toScreen, std::span<const Point> corners, Color4 color) {
    for (std::size_t i = 2; i < corners.size(); ++i) {
        Vertex triangle[] = {corner(toScreen, corners[0], color), corner(toScreen, corners[i - 1], color),
                             corner(toScreen, corners[i], color)};
        renderer.drawTriangles(triangle, nullptr);
    }
}

void fillCircle(Renderer& renderer, const Affine& toScreen, Point centre, float radius, Color4 color,
                unsigned segments) {
    std::vector<Point> corners;
    for (unsigned i = 0; i < segments; ++i) {
        float angle = 2 * std::numbers::pi_v<float> * float(i) / float(segments);
        corners.push_back(centre + Point{std::cos(angle), std::sin(angle)} * radius);
    }
    fillPolygon(renderer, toScreen, corners, color);
}

} // namespace engine::primitives
