#include "engine/picture/CardPicture.h"

#include "engine/picture/Card.h"
#include "engine/picture/Premultiply.h"

#include <GLES2/gl2.h>

namespace engine {

CardPicture::CardPicture(std::vector<std::uint8_t> rgba, int width, int height, Size size)
    : width(width), height(height), size(size) {
    premultiply(rgba);
    sizes.push_back({0, 0, width, height, std::move(rgba)});
    while (sizes.back().width > 1 || sizes.back().height > 1) sizes.push_back(halve(sizes.back()));
}

std::size_t CardPicture::bring(std::size_t most) {
    if (next == sizes.size()) return 0;
    if (!name) {
        sizes.resize(std::size_t(card::countSizes(width, height)));
        name = card::makeTexture(width, height, int(sizes.size()));
    }
    glBindTexture(GL_TEXTURE_2D, name);
    std::size_t brought = 0;
    while (next < sizes.size() && brought < most) {
        Raster& raster = sizes[next];
        const std::size_t row = std::size_t(raster.width) * 4;
        const int rows = int(std::min((most - brought) / row + 1, std::size_t(raster.height - nextRow)));
        glTexSubImage2D(GL_TEXTURE_2D, int(next), 0, nextRow, raster.width, rows, GL_RGBA, GL_UNSIGNED_BYTE,
                        raster.rgba.data() + std::size_t(nextRow) * row);
        brought += std::size_t(rows) * row;
        nextRow += rows;
        if (nextRow < raster.height) continue;
        raster = {};
        nextRow = 0;
        ++next;
    }
    return brought;
}

} // namespace engine
