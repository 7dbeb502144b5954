#pragma once

#include "engine/picture/MutableTexture.h"
#include "engine/system/Basics.h"

#include <vector>

namespace engine {

/// Pictures of letters, side by side in as few textures as they need.
class GlyphAtlas {
public:
    /// Clear pixels around every letter, so that scaled and turned ones have soft edges.
    static constexpr int margin = 1;

    /// The height of a letter, in pixels, decides how large the textures are.
    explicit GlyphAtlas(float letterHeight);

    struct Place {
        Texture* page = nullptr; ///< null for a picture that no texture can hold
        Rect part;               ///< with its margin, in fractions of the page, y down
    };
    /// Coverage from 0 to 255, row by row from the top, `pitch` bytes from one row to the next.
    Place add(int width, int height, const std::uint8_t* coverage, int pitch);
    /// To be called before drawing. All at once, since every upload may wait for the frame before.
    void upload();

private:
    int side;
    std::vector<Ptr<MutableTexture>> pages;
    int x = 0, y = 0, rowHeight = 0; ///< the next free place on the last page
};

} // namespace engine
