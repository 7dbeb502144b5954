#pragma once

#include "engine/picture/Texture.h"
#include "engine/system/Basics.h"

#include <array>

namespace engine {

/// An image that is a part of a texture, usually of a sprite sheet.
class SpriteFrame : public kiv::util::IPtr {
public:
    /// Creates a frame that shows the whole texture.
    explicit SpriteFrame(Ptr<Texture> texture);
    /// Creates a frame that shows the part `rect` of a texture. The origin of `rect` is measured in pixels
    /// from the top left corner of the texture. The size of `rect` is the size of the upright image, even if
    /// the image is `rotated` clockwise by 90 degrees in the sheet.
    ///
    /// Sprite sheets store images without their transparent margins. `originalSize` is the size of the image
    /// with its margins. `offset` is the distance from the centre of this whole image to the centre of the
    /// stored part, with y up.
    SpriteFrame(Ptr<Texture> texture, const Rect& rect, bool rotated, Point offset, Size originalSize);
    /// Loads a part of an image file. Returns null if the file cannot be read.
    static Ptr<SpriteFrame> fromFile(std::string_view path, const Rect& rect, bool rotated = false,
                                     Point offset = {}, Size originalSize = {});
    /// Loads a whole image file. Returns null if the file cannot be read.
    static Ptr<SpriteFrame> fromFile(std::string_view path);

    const Ptr<Texture>& getTexture() const { return texture; }
    const Rect& getRect() const { return rect; }
    bool isRotated() const { return rotated; }
    Point getOffset() const { return offset; }
    Size getOriginalSize() const { return originalSize; }

    /// Returns the texture coordinates of the image's corners as fractions with y down, in the order lower
    /// left, lower right, upper left, upper right.
    std::array<Point, 4> getTextureCorners() const;

    /// Returns the whole image, upright and with its margins. Returns null if the texture file cannot be read
    /// again, or if the sprite sheet contains an extremely large size for the image.
    Ptr<Image> readImage() const;

private:
    Ptr<Texture> texture;
    Rect rect;
    bool rotated = false;
    Point offset;
    Size originalSize;
};

} // namespace engine
