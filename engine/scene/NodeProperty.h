#pragma once

#include <cstdint>

namespace engine {

/// The properties of a node that actions can change.
enum class NodeProperty : std::uint8_t {
    Position,
    Scale,
    Angle,
    Color,
    Opacity,
    Picture, ///< the sprite frame, which has no `NodePropertyValue`
};

/// The value of a property: the x and y of a position or scale, an angle in degrees, the red, green and blue
/// of a colour, or an opacity from 0 to 255.
struct NodePropertyValue {
    float a = 0, b = 0, c = 0;

    constexpr NodePropertyValue operator+(NodePropertyValue o) const { return {a + o.a, b + o.b, c + o.c}; }
    constexpr NodePropertyValue operator-(NodePropertyValue o) const { return {a - o.a, b - o.b, c - o.c}; }
    constexpr NodePropertyValue operator*(float f) const { return {a * f, b * f, c * f}; }
    constexpr NodePropertyValue& operator+=(NodePropertyValue o) { return *this = *this + o; }
    constexpr bool operator==(const NodePropertyValue&) const = default;
};

} // namespace engine
