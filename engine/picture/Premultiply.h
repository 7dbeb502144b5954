#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace engine {

/// Multiplies the colours of RGBA pixels by their alpha, as the graphics card needs them.
inline void premultiply(std::span<std::uint8_t> rgba) {
    for (std::size_t i = 0; i + 3 < rgba.size(); i += 4) {
        unsigned alpha = rgba[i + 3];
        if (alpha == 255) continue;
        for (std::size_t channel = i; channel < i + 3; ++channel) {
            unsigned product = rgba[channel] * alpha + 128;
            rgba[channel] = std::uint8_t((product + (product >> 8)) >> 8);
        }
    }
}

} // namespace engine
