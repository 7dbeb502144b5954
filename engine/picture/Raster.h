#pragma once

#include <cstdint>
#include <vector>

namespace engine {

/// A rectangle of pixels. The column `right` and the row `bottom` belong to it.
struct Area {
    int left, top, right, bottom;
};

/// The RGBA pixels of an image or of a part of it. The colours are multiplied by alpha.
struct Raster {
    int left = 0, top = 0; ///< the position of this part in the whole image
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba = {};
};

/// Reduces an image to half its width and height, but computes only the area `part` of the result. `width`
/// and `height` are the size of the whole original image. `pixels` may be a part of the original image. It
/// must contain the area that corresponds to `part`, and two more pixels on each side.
Raster halveResolutionOfPart(const Raster& pixels, int width, int height, const Area& part);
/// Reduces a whole image to half its width and height.
Raster halveResolution(const Raster& whole);

} // namespace engine
