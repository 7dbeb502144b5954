#pragma once

#include "engine/picture/Raster.h"
#include "engine/picture/Texture.h"

namespace engine {

/// A texture whose pixels can be read and changed. Coordinates are pixels from the upper left corner, with y
/// down. Changes become visible when `apply` is called.
class MutableTexture : public Texture {
public:
    explicit MutableTexture(const Image& image);
    /// Creates a transparent texture.
    MutableTexture(int width, int height);

    bool contains(int x, int y) const {
        return x >= 0 && y >= 0 && x < getPixelWidth() && y < getPixelHeight();
    }
    /// Returns the colour of a pixel, or transparent black outside the texture.
    Color4 getPixel(int x, int y) const {
        return contains(x, y) ? pixels[indexOf(x, y)] : Color4(0, 0, 0, 0);
    }
    /// Returns all pixels, row by row from the top.
    const std::vector<Color4>& getPixels() const { return pixels; }
    std::size_t indexOf(int x, int y) const { return std::size_t(y) * std::size_t(getPixelWidth()) + x; }
    /// Changes the colour of a pixel. Returns false if the pixel is outside the texture.
    bool setPixel(int x, int y, Color4 color);
    /// Fills the pixels from `first` to `last` in a row. Pixels outside the texture are ignored.
    void fillRow(int y, int first, int last, Color4 color);
    void fill(Color4 color);
    /// Uploads all changes since the last call to the graphics card.
    void apply();

private:
    static constexpr Area areaWithoutPixels{Image::maxSide, Image::maxSide, -1, -1};

    void reload() override;
    void createMipmaps() override;
    /// Updates the mipmaps after a change of `area`. `pixels` contains this area and the pixels around it.
    void updateMipmaps(const Raster& pixels, Area area);
    /// Returns a part of the texture, with colours multiplied by alpha as the graphics card needs them.
    Raster getPremultipliedPart(const Area& area) const;
    void markAreaChanged(const Area& area);
    void markAllChanged() { markAreaChanged({0, 0, getPixelWidth() - 1, getPixelHeight() - 1}); }

    std::vector<Color4> pixels;
    Area changedArea = areaWithoutPixels; ///< a rectangle around all changes since the last `apply`
    std::vector<Raster> mipmaps;          ///< ever smaller copies of the texture; empty until they are needed
};

} // namespace engine
