#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

namespace engine {

/// An image file in the PVR format, version 2 or 3. Only uncompressed pixels are supported. Compressed
/// formats (PVRTC, ETC, DXT and others) are not, because no graphics card supports all of them.
struct PvrFile {
    /// Reads the header. Returns nothing if the data is not a PVR file.
    static std::optional<PvrFile> read(std::string_view bytes);
    /// Returns the largest image of the file as rows of RGBA pixels. The result is empty if the pixel format
    /// is not supported or if the file is incomplete.
    std::vector<std::uint8_t> decode() const;
    bool hasAlpha() const { return channels.find('a') != channels.npos; }

    std::uint32_t width, height;
    /// The order of the channels, for example "rgba", or "l" for greyscale. It is empty for compressed
    /// formats.
    std::string_view channels;
    std::array<unsigned, 4> channelBits; ///< the number of bits of each channel
    std::string_view pixels;
};

} // namespace engine
