#include "engine/picture/Raster.h"

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

/// The two neighbouring pixels that are mixed to a pixel of the reduced image. The weight of the second pixel
/// is between 0 and 255.
struct SourcePixels {
    int first, second;
    unsigned secondWeight;
};

SourcePixels find(int pixel, int side) {
    const std::int64_t smaller = std::max(side / 2, 1);
    const auto middle = int((2 * pixel + 1) * std::int64_t(side) * 128 / smaller - 128);
    return {middle >> 8, std::min((middle >> 8) + 1, side - 1), unsigned(middle & 255)};
}

/// Returns the four channels of a pixel in one number. Each channel has 8 free bits above it, so that all
/// four can be multiplied at once.
std::uint64_t read(const std::uint8_t* row, int x) {
    std::uint32_t pixel = 0;
    std::memcpy(&pixel, row + std::size_t(x) * 4, 4);
    return (pixel & 0x00FF00FF) | std::uint64_t(pixel & 0xFF00FF00) << 24;
}

std::uint64_t mixPixels(std::uint64_t first, std::uint64_t second, unsigned nearness) {
    constexpr std::uint64_t half = 0x0080'0080'0080'0080, whole = 0x00FF'00FF'00FF'00FF;
    return (first * (256 - nearness) + second * nearness + half) >> 8 & whole;
}

} // namespace

Raster halveResolutionOfPart(const Raster& pixels, int width, int height, const Area& part) {
    Raster half{part.left, part.top, part.right - part.left + 1, part.bottom - part.top + 1};
    half.rgba.resize(std::size_t(half.width) * std::size_t(half.height) * 4);
    std::vector<SourcePixels> columns;
    for (int x = part.left; x <= part.right; ++x) {
        auto [first, second, nearness] = find(x, width);
        columns.push_back({first - pixels.left, second - pixels.left, nearness});
    }
    auto* to = half.rgba.data();
    for (int y = part.top; y <= part.bottom; ++y) {
        const SourcePixels row = find(y, height);
        auto rowAt = [&](int at) {
            return pixels.rgba.data() + std::size_t(at - pixels.top) * std::size_t(pixels.width) * 4;
        };
        const std::uint8_t *upper = rowAt(row.first), *lower = rowAt(row.second);
        for (auto [first, second, nearness] : columns) {
            const std::uint64_t mixed =
                mixPixels(mixPixels(read(upper, first), read(lower, first), row.secondWeight),
                          mixPixels(read(upper, second), read(lower, second), row.secondWeight), nearness);
            const auto pixel = std::uint32_t(mixed | mixed >> 24);
            std::memcpy(to, &pixel, 4);
            to += 4;
        }
    }
    return half;
}

Raster halveResolution(const Raster& whole) {
    return halveResolutionOfPart(whole, whole.width, whole.height,
                                 {0, 0, std::max(whole.width / 2, 1) - 1, std::max(whole.height / 2, 1) - 1});
}

} // namespace engine
