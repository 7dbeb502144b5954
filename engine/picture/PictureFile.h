#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a PNG, JPEG, TIFF or PVR file shows, packed or not. Its kind is told by what it holds.
struct PictureFile {
    /// Pictures with longer sides or more pixels than this come smaller: a half as wide, or what is needed.
    /// Those that are too large even so are refused before a byte of them is decoded.
    static PictureFile decode(std::string_view bytes, std::uint64_t maxSide, std::uint64_t maxPixels);
    /// Whether the camera was held otherwise than the picture is stored. Other programs turn it then; here it
    /// shows as it is stored. The first kilobytes of the file tell.
    static bool isTurned(std::string_view head);

    std::string fault;                     ///< why there are no pixels, if there are none
    std::vector<std::uint8_t> pixels = {}; ///< RGBA rows, colours not multiplied by alpha
    bool hasAlpha = false;
    int width = 0, height = 0;         ///< of the pixels here
    int fullWidth = 0, fullHeight = 0; ///< of those in the file
};

} // namespace engine
