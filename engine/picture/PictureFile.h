#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The decoded content of a PNG, JPEG, TIFF or PVR file. The file may also be compressed (".gz", ".ccz"). Its
/// format is recognised by the content.
struct PictureFile {
    /// Decodes an image file. Images that exceed the limits of `Image` are reduced, or refused if they are
    /// much too large.
    static PictureFile decode(std::string_view bytes);
    /// Returns the orientation that a camera has stored in a photo: 1 is upright, 6 must be rotated clockwise
    /// by 90 degrees. Other programs follow this value, but this app shows photos as they are stored. `head`
    /// must contain the first kilobytes of the file.
    static unsigned readOrientation(std::string_view head);
    /// Returns whether other programs show the image in other colours, because its file contains a colour
    /// profile other than sRGB, or because it is made for printing (CMYK). This app ignores colour profiles.
    /// `head` must contain the beginning of the file up to its pixels.
    static bool needsColorConversion(std::string_view head);

    std::string error;                     ///< the reason why `pixels` is empty
    std::vector<std::uint8_t> pixels = {}; ///< rows of RGBA pixels; the colours are not multiplied by alpha
    bool hasAlpha = false;
    int width = 0, height = 0; ///< the size of `pixels`
    int widthInFile = 0, heightInFile = 0;

    /// Sets all sizes. Must be called by the function that decodes the file, before this function reserves
    /// memory for the pixels. Returns the number by which the width and height must be divided (1, 2, 4 or
    /// 8). Throws an exception if `maxDivisor` is not sufficient to fit the image into the limits. If the
    /// pixels are stored at full size nevertheless, `decode` reduces them.
    unsigned setSizeInFile(std::uint64_t newWidth, std::uint64_t newHeight, unsigned maxDivisor = 2);
};

} // namespace engine
