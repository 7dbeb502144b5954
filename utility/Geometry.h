#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

/// Points, sizes, rectangles, colours and affine transformations. Lengths are in design points, which do not
/// depend on the size of the window. The y axis points up. Angles are in clockwise degrees unless a name says
/// otherwise.
namespace kiv::math {

struct Point {
    float x = 0, y = 0;

    constexpr Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    constexpr Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    constexpr Point operator-() const { return {-x, -y}; }
    constexpr Point operator*(float f) const { return {x * f, y * f}; }
    constexpr Point operator/(float f) const { return {x / f, y / f}; }
    constexpr Point& operator+=(Point o) { return *this = *this + o; }
    constexpr Point& operator-=(Point o) { return *this = *this - o; }
    constexpr bool operator==(const Point&) const = default;

    float length() const { return std::hypot(x, y); }
    float distance(Point o) const { return (*this - o).length(); }
    /// Returns whether both coordinates are finite numbers. The coordinates of a cancelled touch may be
    /// infinite or undefined.
    bool isFinite() const {
        return std::abs(x) < std::numeric_limits<float>::max() &&
               std::abs(y) < std::numeric_limits<float>::max();
    }
};

struct Size {
    float width = 0, height = 0;

    constexpr Size operator*(float f) const { return {width * f, height * f}; }
    constexpr bool operator==(const Size&) const = default;
    constexpr bool isEmpty() const { return !(width > 0 && height > 0); }
};

struct Rect {
    Point origin;
    Size size;

    constexpr Rect() = default;
    constexpr Rect(Point origin, Size size) : origin(origin), size(size) {}
    constexpr Rect(float x, float y, float width, float height) : origin{x, y}, size{width, height} {}

    constexpr float minX() const { return origin.x; }
    constexpr float minY() const { return origin.y; }
    constexpr float maxX() const { return origin.x + size.width; }
    constexpr float maxY() const { return origin.y + size.height; }
    constexpr Point centre() const { return {origin.x + size.width / 2, origin.y + size.height / 2}; }
    constexpr bool contains(Point p) const {
        return p.x >= minX() && p.x <= maxX() && p.y >= minY() && p.y <= maxY();
    }
    /// Returns the common area of two rectangles. If there is none, the width or the height is 0.
    constexpr Rect intersection(const Rect& o) const {
        float x = std::max(minX(), o.minX()), y = std::max(minY(), o.minY());
        return {x, y, std::max(0.0f, std::min(maxX(), o.maxX()) - x),
                std::max(0.0f, std::min(maxY(), o.maxY()) - y)};
    }
    constexpr Rect united(const Rect& o) const {
        float x = std::min(minX(), o.minX()), y = std::min(minY(), o.minY());
        return {x, y, std::max(maxX(), o.maxX()) - x, std::max(maxY(), o.maxY()) - y};
    }
    constexpr bool operator==(const Rect&) const = default;
};

struct Color3 {
    std::uint8_t r = 255, g = 255, b = 255;
    constexpr bool operator==(const Color3&) const = default;
};

struct Color4 {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    constexpr Color4() = default;
    constexpr Color4(std::uint8_t r, std::uint8_t g, std::uint8_t b, std::uint8_t a = 255)
        : r(r), g(g), b(b), a(a) {}
    constexpr Color4(Color3 c, std::uint8_t a = 255) : r(c.r), g(c.g), b(c.b), a(a) {}
    constexpr bool operator==(const Color4&) const = default;
};

/// An affine transformation of the plane. It maps (x, y) to (a x + c y + tx, b x + d y + ty).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    constexpr Point operator()(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// Returns a transformation that first applies `inner` and then this transformation.
    constexpr Affine operator*(const Affine& inner) const {
        return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
                a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    /// Returns the inverse transformation. If the transformation cannot be inverted because its determinant
    /// is 0, the resulting coordinates are infinite or undefined.
    constexpr Affine inverse() const {
        float det = a * d - b * c;
        float f = 1 / det;
        return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
    }
    /// Returns the bounding box of the transformed rectangle.
    Rect operator()(const Rect& r) const {
        Point p[] = {(*this)({r.minX(), r.minY()}), (*this)({r.maxX(), r.minY()}),
                     (*this)({r.minX(), r.maxY()}), (*this)({r.maxX(), r.maxY()})};
        auto [x0, x1] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
        auto [y0, y1] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
        return {x0, y0, x1 - x0, y1 - y0};
    }
};

constexpr float degreesToRadians(float degrees) { return degrees * 0.017453292f; }
constexpr float radiansToDegrees(float radians) { return radians * 57.29577951f; }

} // namespace kiv::math
