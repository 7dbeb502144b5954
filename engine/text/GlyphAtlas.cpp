#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <bit>

namespace engine {

// A texture usually has room for at least sixty characters. Only large characters need several textures,
// because creating a larger texture would interrupt animations.
GlyphAtlas::GlyphAtlas(float letterHeight)
    : textureSideLength(int(std::bit_ceil(unsigned(std::clamp(letterHeight * 8, 128.0f, 1024.0f))))) {}

GlyphAtlas::AtlasImage GlyphAtlas::add(int width, int height, const std::uint8_t* coverage, int pitch) {
    int w = width + 2 * margin, h = height + 2 * margin;
    if (w > textureSideLength || h > textureSideLength) return {};
    if (nextX + w > textureSideLength) nextX = 0, nextY += rowHeight, rowHeight = 0;
    if (textures.empty() || nextY + h > textureSideLength) {
        upload();
        textures.push_back(kiv::util::make<MutableTexture>(textureSideLength, textureSideLength));
        nextX = nextY = rowHeight = 0;
    }
    MutableTexture& texture = *textures.back();
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column)
            texture.setPixel(nextX + margin + column, nextY + margin + row,
                             {255, 255, 255, coverage[row * pitch + column]});

    float f = 1 / float(textureSideLength);
    AtlasImage place{&texture, {nextX * f, nextY * f, w * f, h * f}};
    nextX += w;
    rowHeight = std::max(rowHeight, h);
    return place;
}

void GlyphAtlas::upload() {
    if (!textures.empty()) textures.back()->apply();
}

} // namespace engine
