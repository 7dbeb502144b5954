#pragma once

#include "engine/picture/Texture.h"
#include "engine/system/Basics.h"

#include <array>

namespace engine {

/// A picture that is a part of a texture, often of a sheet that holds many.
class SpriteFrame : public kiv::util::IPtr {
public:
    /// The whole texture.
    explicit SpriteFrame(Ptr<Texture> texture);
    /// `rect` has its corner in pixels from the top left of the texture, and the size of the upright picture
    /// also when it lies `rotated` (a quarter turn clockwise) in the sheet. A sheet stores pictures without
    /// their empty margins: `offset` leads from the middle of the whole picture to that of the stored part, y
    /// up, and `originalSize` is the size of the whole.
    SpriteFrame(Ptr<Texture> texture, const Rect& rect, bool rotated, Point offset, Size originalSize);
    /// From a picture file and a part of it; null when the file cannot be read.
    static Ptr<SpriteFrame> fromFile(std::string_view path, const Rect& rect, bool rotated = false,
                                     Point offset = {}, Size originalSize = {});
    /// The same for the whole picture.
    static Ptr<SpriteFrame> fromFile(std::string_view path);

    const Ptr<Texture>& getTexture() const { return texture; }
    const Rect& getRect() const { return rect; }
    bool isRotated() const { return rotated; }
    Point getOffset() const { return offset; }
    Size getOriginalSize() const { return originalSize; }

    /// Where the picture's own corners lie in the texture, as fractions with y down: lower left, lower right,
    /// upper left, upper right.
    std::array<Point, 4> getTextureCorners() const;

    /// The whole picture by itself, upright and with its margins. Null when the texture cannot be read again.
    Ptr<Image> readImage() const;

private:
    Ptr<Texture> texture;
    Rect rect;
    bool rotated = false;
    Point offset;
    Size originalSize;
};

} // namespace engine
