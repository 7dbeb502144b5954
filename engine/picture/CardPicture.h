#pragma once

#include "engine/picture/Raster.h"
#include "engine/system/Basics.h"

#include <cstddef>
#include <limits>

namespace engine {

/// A picture on its way to the card. Ever smaller copies go with it: the card reads from them where it is
/// shown much smaller than it is. Any thread may prepare one; the one that draws brings it there, at once or
/// bit by bit.
class CardPicture {
public:
    CardPicture() = default;
    /// RGBA rows, colours not yet multiplied by alpha, and the size in design points.
    CardPicture(std::vector<std::uint8_t> rgba, int width, int height, Size size);

    int getWidth() const { return width; }
    int getHeight() const { return height; }
    Size getSize() const { return size; }

    /// Brings about so many bytes more, or all that is left, and answers how many it were. What is there is
    /// gone from here.
    std::size_t bring(std::size_t most = std::numeric_limits<std::size_t>::max());
    /// The GL name; 0 before anything was brought. Whoever takes it frees it.
    unsigned getName() const { return name; }

private:
    int width = 0, height = 0;
    Size size;
    std::vector<Raster> sizes; ///< the largest first
    std::size_t next = 0;      ///< of the sizes
    int nextRow = 0;
    unsigned name = 0;
};

} // namespace engine
