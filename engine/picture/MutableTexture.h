#pragma once

#include "engine/picture/Raster.h"
#include "engine/picture/Texture.h"

namespace engine {

/// A texture whose pixels can be read and painted. Points count in pixels from the top left, y down. What is
/// painted shows after `apply`.
class MutableTexture : public Texture {
public:
    explicit MutableTexture(const Image& image);
    /// Transparent at first.
    MutableTexture(int width, int height);

    bool contains(int x, int y) const {
        return x >= 0 && y >= 0 && x < getPixelWidth() && y < getPixelHeight();
    }
    /// Transparent black outside.
    Color4 getPixel(int x, int y) const {
        return contains(x, y) ? pixels[indexOf(x, y)] : Color4(0, 0, 0, 0);
    }
    /// Row by row from the top.
    const std::vector<Color4>& getPixels() const { return pixels; }
    std::size_t indexOf(int x, int y) const { return std::size_t(y) * std::size_t(getPixelWidth()) + x; }
    /// Answers whether the pixel lies inside; outside nothing happens.
    bool setPixel(int x, int y, Color4 color);
    /// The pixels of a row from `first` to `last`, as far as they lie inside.
    void fillRow(int y, int first, int last, Color4 color);
    void fill(Color4 color);
    /// Brings what was painted since the last time to the screen.
    void apply();

private:
    static constexpr Area nothing{Image::maxSide, Image::maxSide, -1, -1};

    void reload() override;
    void makeSmallerCopies() override;
    /// Makes those parts of the smaller copies anew that follow from these pixels.
    void uploadSmallerCopies(const Raster& pixels, Area area);
    /// As the card takes them.
    Raster cut(const Area& area) const;
    void touchArea(const Area& area);
    void touchAll() { touchArea({0, 0, getPixelWidth() - 1, getPixelHeight() - 1}); }

    std::vector<Color4> pixels;
    Area painted = nothing;     ///< since the last `apply`
    std::vector<Raster> copies; ///< the smaller ones, once somebody needs them
};

} // namespace engine
