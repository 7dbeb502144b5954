#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

namespace engine {

/// A PVR file of either version whose pixels are stored one by one. Those that only a graphics card unpacks
/// (PVRTC, ETC, DXT and their like) are left out: no card here has them all.
struct PvrFile {
    /// What its head says; nothing when the bytes are no PVR file.
    static std::optional<PvrFile> read(std::string_view bytes);
    /// The largest picture as RGBA rows; empty when its pixels are of another kind or cut short.
    std::vector<std::uint8_t> decode() const;
    bool hasAlpha() const { return channels.find('a') != channels.npos; }

    std::uint32_t width, height;
    std::string_view channels;    ///< in their order, as "rgba"; "l" is grey. Empty for compressed kinds
    std::array<unsigned, 4> bits; ///< of each
    std::string_view pixels;
};

} // namespace engine
