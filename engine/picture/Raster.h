#pragma once

#include <cstdint>
#include <vector>

namespace engine {

/// Columns and rows, the last ones included.
struct Area {
    int left, top, right, bottom;
};

/// Pixels of a picture, or of a part of it, as cards take them: RGBA rows, colours multiplied by alpha.
struct Raster {
    int left = 0, top = 0; ///< where the part begins in the whole
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba = {};
};

/// A part of the copy that is half as wide and high, from pixels of a picture with these sides. Those around
/// what is asked for must be there too, up to two away.
Raster halve(const Raster& pixels, int width, int height, const Area& part);
/// All of it.
Raster halve(const Raster& whole);

} // namespace engine
