#pragma once

#include "engine/system/Basics.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// An image in memory. The pixels are RGBA bytes, row by row from the top. Their colours are not multiplied
/// by alpha.
class Image : public kiv::util::IPtr {
public:
    /// The limits for the size of an image. `maxSide` applies to its width and to its height. Larger images,
    /// for example photos, are reduced while they are read. Images that are much too large are refused before
    /// they are decoded.
    static constexpr int maxSide = 8192;
    static constexpr int maxPixelCount = 4096 * 4096;

    /// Loads a PNG, JPEG, TIFF or PVR file, which may also be compressed (".gz", ".ccz"). The format is
    /// recognised by the content and not by the file name. If the file is missing, damaged or too large, this
    /// function logs an error and returns null.
    static Ptr<Image> load(std::string_view path);
    /// Reads only the size of a PNG file. Returns an empty size for incomplete files and for other files.
    static kiv::math::Size readPngSize(const std::string& path);
    /// Decodes the content of an image file. `name` is only used in error messages.
    static Ptr<Image> decode(std::string_view bytes, std::string_view name);
    /// Creates an image from RGBA bytes. Returns null unless `rgba` has exactly width x height x 4 bytes.
    static Ptr<Image> fromPixels(int width, int height, std::vector<std::uint8_t> rgba, bool hasAlpha = true);

    int getWidth() const { return width; }
    int getHeight() const { return height; }
    /// Returns the size in design points. Each pixel of the image file counts as one point, even if the image
    /// was reduced while it was read.
    kiv::math::Size getSize() const { return size; }
    /// Returns whether the image has an alpha channel. Its pixels may still be opaque.
    bool hasAlpha() const { return hasAlphaChannel; }
    std::span<const std::uint8_t> getPixels() const { return pixels; }
    /// Moves the pixels out of the image. Its width and height are 0 afterwards.
    std::vector<std::uint8_t> takePixels() {
        width = height = 0;
        return std::move(pixels);
    }
    /// Returns the colour of a pixel, or a transparent colour outside the image. `y` counts from the top.
    Color4 getPixel(int x, int y) const;

    /// Converts colours that are multiplied by alpha back to normal colours.
    static void unpremultiply(std::span<std::uint8_t> rgba);

    /// Writes the image to a file, without the alpha channel. The file name must end in ".jpg", ".jpeg" or
    /// ".png". Returns whether the file was written.
    bool save(const std::string& path) const;

private:
    Image(int width, int height, std::vector<std::uint8_t> pixels, bool alpha)
        : width(width), height(height), hasAlphaChannel(alpha), pixels(std::move(pixels)) {}

    int width, height;
    kiv::math::Size size{float(width), float(height)};
    bool hasAlphaChannel;
    std::vector<std::uint8_t> pixels;
};

} // namespace engine
