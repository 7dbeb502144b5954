#pragma once

#include "engine/system/Basics.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Pixels in memory: RGBA bytes row by row from the top, colours not multiplied by alpha.
class Image : public kiv::util::IPtr {
public:
    /// Larger pictures, as cameras take them, become smaller while they are read. Those that are larger by
    /// far are refused before a byte of them is decoded.
    static constexpr int maxSide = 8192;
    static constexpr int maxPixels = 4096 * 4096;

    /// A PNG, JPEG, TIFF or PVR file, packed or not, told by what it holds and not by its name. Null, with a
    /// line in the log, when it is missing, damaged or too large.
    static Ptr<Image> load(std::string_view path);
    /// The same from bytes; the name is for the log.
    static Ptr<Image> decode(std::string_view bytes, std::string_view name);
    /// Null when there are not exactly width x height x 4 bytes.
    static Ptr<Image> fromPixels(int width, int height, std::vector<std::uint8_t> rgba, bool hasAlpha = true);

    int getWidth() const { return width; }
    int getHeight() const { return height; }
    /// In design points: the pixels that the file has, also when fewer of them are here.
    kiv::math::Size getSize() const { return size; }
    /// Whether the file could hold see-through pixels, not whether there are any.
    bool hasAlpha() const { return alpha; }
    std::span<const std::uint8_t> getPixels() const { return pixels; }
    /// It has no sides without them.
    std::vector<std::uint8_t> takePixels() {
        width = height = 0;
        return std::move(pixels);
    }
    /// y counts from the top. Transparent outside.
    Color4 getPixel(int x, int y) const;

    /// Takes colours that are multiplied by their alpha back to what they were.
    static void unmultiply(std::span<std::uint8_t> rgba);

    /// Writes the colours without alpha, as JPEG for ".jpg" and ".jpeg" and as PNG for ".png". Answers
    /// whether the file is there.
    bool save(const std::string& path) const;

private:
    Image(int width, int height, std::vector<std::uint8_t> pixels, bool alpha)
        : width(width), height(height), alpha(alpha), pixels(std::move(pixels)) {}

    int width, height;
    kiv::math::Size size{float(width), float(height)};
    bool alpha;
    std::vector<std::uint8_t> pixels;
};

} // namespace engine
