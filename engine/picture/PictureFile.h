#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The decoded content of a PNG, JPEG, TIFF or PVR file. The file may also be compressed (".gz", ".ccz"). Its
/// format is recognised by the content.
struct PictureFile {
    /// Decodes an image file. An image that exceeds one of the limits is reduced: JPEG images down to an
    /// eighth of their width and height, others to a half. Images that are too large even then are refused
    /// before they are decoded.
    static PictureFile decode(std::string_view bytes, std::uint64_t maxSide, std::uint64_t maxPixelCount);
    /// Returns whether a photo contains the instruction to rotate it. Other programs follow this instruction,
    /// but this app shows photos as they are stored. `head` must contain the first kilobytes of the file.
    static bool hasRotationTag(std::string_view head);

    std::string error;                     ///< the reason why `pixels` is empty
    std::vector<std::uint8_t> pixels = {}; ///< rows of RGBA pixels; the colours are not multiplied by alpha
    bool hasAlpha = false;
    int width = 0, height = 0; ///< the size of `pixels`
    int widthInFile = 0, heightInFile = 0;
};

} // namespace engine
