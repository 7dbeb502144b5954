#pragma once

#include <cstdint>

namespace engine {

/// The properties of a node that actions can change.
enum class Aspect : std::uint8_t { Place, Size, Angle, Color, Opacity, Picture };

/// The value of an aspect: x and y, an angle in degrees, or red, green and blue.
struct AspectValue {
    float a = 0, b = 0, c = 0;

    constexpr AspectValue operator+(AspectValue o) const { return {a + o.a, b + o.b, c + o.c}; }
    constexpr AspectValue operator-(AspectValue o) const { return {a - o.a, b - o.b, c - o.c}; }
    constexpr AspectValue operator*(float f) const { return {a * f, b * f, c * f}; }
    constexpr AspectValue& operator+=(AspectValue o) { return *this = *this + o; }
    constexpr bool operator==(const AspectValue&) const = default;
};

} // namespace engine
