#pragma once

#include <cstdint>

namespace engine {

/// The properties of a node that actions can change.
enum class Aspect : std::uint8_t {
    Place,
    Scale,
    Angle,
    Color,
    Opacity,
    Picture, ///< the sprite frame, which has no `AspectValue`
};

/// The value of an aspect: the x and y of a position or scale, an angle in degrees, the red, green and blue
/// of a colour, or an opacity from 0 to 255.
struct AspectValue {
    float a = 0, b = 0, c = 0;

    constexpr AspectValue operator+(AspectValue o) const { return {a + o.a, b + o.b, c + o.c}; }
    constexpr AspectValue operator-(AspectValue o) const { return {a - o.a, b - o.b, c - o.c}; }
    constexpr AspectValue operator*(float f) const { return {a * f, b * f, c * f}; }
    constexpr AspectValue& operator+=(AspectValue o) { return *this = *this + o; }
    constexpr bool operator==(const AspectValue&) const = default;
};

} // namespace engine
