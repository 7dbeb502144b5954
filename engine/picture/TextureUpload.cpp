/*
 * Prepares an image with its smaller copies and brings them to the card in portions. The
 * constructor makes no GL calls itself, but `upload` needs a current context. Repeated calls
 * continue at `nextMipmapLevel` and `nextRow` until all levels are there.
 */
#include "engine/picture/TextureUpload.h"

#include "engine/picture/GraphicsCard.h"
#include "engine/picture/Premultiply.h"

#include <GLES2/gl2.h>

namespace engine {

TextureUpload::TextureUpload(std::vector<std::uint8_t> rgba, int width, int height, Size size)
    : width(width), height(height), size(size) {
    // Must come before the halving, or the hidden colours of transparent pixels would be mixed
    // into the smaller copies.
    premultiply(rgba);
    mipmapLevels.push_back({0, 0, width, height, std::move(rgba)});
    while (mipmapLevels.back().width > 1 || mipmapLevels.back().height > 1)
        mipmapLevels.push_back(halveResolution(mipmapLevels.back()));
}

std::size_t TextureUpload::upload(std::size_t maxBytes) {
    if (nextMipmapLevel == mipmapLevels.size()) return 0;
    if (!glId) {
        // If the graphics card cannot draw the full size, the texture begins with a smaller copy.
        const int maxSide = graphicsCard::getMaxTextureSide();
        while (std::max(width, height) > maxSide) {
            mipmapLevels.erase(mipmapLevels.begin());
            width = mipmapLevels.front().width, height = mipmapLevels.front().height;
        }
        mipmapLevels.resize(std::size_t(graphicsCard::countMipmapLevels(width, height)));
        glId = graphicsCard::createTexture(width, height, int(mipmapLevels.size()));
    }
    glBindTexture(GL_TEXTURE_2D, glId);
    std::size_t brought = 0;
    while (nextMipmapLevel < mipmapLevels.size() && brought < maxBytes) {
        Raster& raster = mipmapLevels[nextMipmapLevel];
        const std::size_t row = std::size_t(raster.width) * 4;
        // Takes at least one row, so each pass makes progress, and may exceed the limit by up to
        // one row. At a width of 100, a row has 400 bytes, and a limit of 1000 gives 3 rows, or
        // 1200 bytes.
        const int rows = int(std::min((maxBytes - brought) / row + 1, std::size_t(raster.height - nextRow)));
        glTexSubImage2D(GL_TEXTURE_2D, int(nextMipmapLevel), 0, nextRow, raster.width, rows, GL_RGBA,
                        GL_UNSIGNED_BYTE, raster.rgba.data() + std::size_t(nextRow) * row);
        brought += std::size_t(rows) * row;
        nextRow += rows;
        if (nextRow < raster.height) continue;
        raster = {};
        nextRow = 0;
        ++nextMipmapLevel;
    }
    return brought;
}

} // namespace engine
