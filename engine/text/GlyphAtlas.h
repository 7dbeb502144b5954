#pragma once

#include "engine/picture/MutableTexture.h"
#include "engine/system/Basics.h"

#include <vector>

namespace engine {

/// Stores the images of many characters together in a few textures.
class GlyphAtlas {
public:
    /// The width of the transparent border around every character, in pixels. The border gives scaled and
    /// rotated characters smooth edges.
    static constexpr int margin = 1;

    /// `letterHeight` is the height of the characters in pixels. It determines the size of the textures.
    explicit GlyphAtlas(float letterHeight);

    struct AtlasImage {
        Texture* texture = nullptr; ///< null if the image is too large for a texture
        Rect textureRect; ///< the part of the texture with the image and its border, as fractions with y down
    };
    /// Adds the image of a character. `coverage` contains the opacity of each pixel, row by row from the top.
    /// `pitch` is the number of bytes from one row to the next.
    AtlasImage add(int width, int height, const std::uint8_t* coverage, int pitch);
    /// Copies the new images to the graphics memory. Must be called before drawing. All images are copied
    /// together, because each upload may have to wait for the previous frame.
    void upload();

private:
    int textureSideLength;
    std::vector<Ptr<MutableTexture>> textures;
    int nextX = 0, nextY = 0, rowHeight = 0; ///< the next free position in the last texture
};

} // namespace engine
