#include "engine/text/GlyphAtlas.h"

#include "engine/picture/GraphicsCard.h"

#include <algorithm>
#include <bit>

namespace engine {

// A texture usually has room for at least sixty characters. Its size is limited, because creating a larger
// texture would interrupt animations. Large characters therefore need several textures.
GlyphAtlas::GlyphAtlas(float letterHeight)
    : textureSideLength(int(std::bit_ceil(unsigned(std::clamp(letterHeight * 8, 128.0f, 1024.0f))))) {}

GlyphAtlas::AtlasImage GlyphAtlas::add(int width, int height, const std::uint8_t* coverage, int pitch) {
    int w = width + 2 * margin, h = height + 2 * margin;
    if (std::max(w, h) > graphicsCard::getMaxTextureSide()) return {};
    if (nextX + w > textureSideLength) nextX = 0, nextY += rowHeight, rowHeight = 0;
    if (textures.empty() || nextY + h > textureSideLength || w > textures.back()->getPixelWidth()) {
        upload();
        // Some Arabic characters are a whole sentence, and need a wider texture.
        textures.push_back(
            kiv::util::make<MutableTexture>(std::max(textureSideLength, w), std::max(textureSideLength, h)));
        nextX = nextY = rowHeight = 0;
    }
    MutableTexture& texture = *textures.back();
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column)
            texture.setPixel(nextX + margin + column, nextY + margin + row,
                             {255, 255, 255, coverage[row * pitch + column]});

    const float fx = 1 / float(texture.getPixelWidth()), fy = 1 / float(texture.getPixelHeight());
    AtlasImage place{&texture, {nextX * fx, nextY * fy, w * fx, h * fy}};
    nextX += w;
    rowHeight = std::max(rowHeight, h);
    return place;
}

void GlyphAtlas::upload() {
    if (!textures.empty()) textures.back()->apply();
}

} // namespace engine
