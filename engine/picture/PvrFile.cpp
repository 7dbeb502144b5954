#include "engine/picture/FileFormats.h"

#include "engine/picture/Image.h"
#include "utility/FixedRecord.h"
#include "utility/KIVException.h"

#include <algorithm>
#include <array>
#include <optional>

namespace engine {

namespace {

constexpr std::size_t headSize = 52;

struct PvrFile {
    std::uint32_t width, height;
    /// The order of the channels, for example "rgba", or "l" for greyscale. It is empty for compressed
    /// formats.
    std::string_view channels;
    std::array<unsigned, 4> channelBits; ///< the number of bits of each channel
    std::string_view pixels;
};

struct Version2Format {
    int number;
    std::string_view channels;
    std::array<unsigned, 4> bits;
};
constexpr Version2Format version2Formats[] = {
    {0x10, "rgba", {4, 4, 4, 4}}, {0x11, "rgba", {5, 5, 5, 1}}, {0x12, "rgba", {8, 8, 8, 8}},
    {0x13, "rgb", {5, 6, 5}},     {0x15, "rgb", {8, 8, 8}},     {0x16, "l", {8}},
    {0x17, "la", {8, 8}},         {0x1A, "bgra", {8, 8, 8, 8}}, {0x1B, "a", {8}},
};

/// Reads the header. Returns nothing if the data is not a PVR file.
std::optional<PvrFile> readHeader(std::string_view bytes) {
    if (bytes.size() < headSize) return {};
    kiv::util::FixedRecord head(bytes);
    auto number = [&](std::size_t at) { return std::uint32_t(head.readInteger(at)); };
    if (bytes.starts_with("PVR\3")) {
        PvrFile file{number(28), number(24), bytes.substr(8, 4), {}, {}};
        file.channels = file.channels.substr(0, file.channels.find('\0'));
        for (std::size_t i = 0; i < 4; ++i) file.channelBits[i] = std::uint8_t(bytes[12 + i]);
        // Compressed formats have a number instead of the channel letters, and no channel sizes.
        if (file.channelBits[0] == 0) file.channels = {};
        file.pixels = bytes.substr(std::min<std::size_t>(bytes.size(), headSize + number(48)));
        return file;
    }
    if (bytes.substr(44, 4) != "PVR!") return {};
    PvrFile file{number(8), number(4), {}, {}, bytes.substr(headSize)};
    auto kind = std::ranges::find(version2Formats, int(number(16) & 0xFF), &Version2Format::number);
    if (kind != std::end(version2Formats)) file.channels = kind->channels, file.channelBits = kind->bits;
    return file;
}

/// Returns rows of RGBA pixels. The result is empty if the pixel format is not supported or if the file is
/// incomplete.
std::vector<std::uint8_t> decode(const PvrFile& file) {
    const auto& [width, height, channels, channelBits, pixels] = file;
    unsigned all = 0;
    bool wholeBytes = true;
    for (std::size_t i = 0; i < channels.size(); ++i) {
        if (channelBits[i] < 1 || channelBits[i] > 8) return {};
        all += channelBits[i];
        wholeBytes = wholeBytes && channelBits[i] == 8;
    }
    std::size_t pixelSize = all / 8, count = std::size_t(width) * height;
    if (channels.empty() || (!wholeBytes && all != 16) || pixels.size() / pixelSize < count) return {};

    std::vector<std::uint8_t> rgba(count * 4);
    for (std::size_t i = 0; i < count; ++i) {
        const char* from = pixels.data() + i * pixelSize;
        std::uint8_t* to = rgba.data() + i * 4;
        to[3] = 255;
        // Channels with fewer than 8 bits are packed into a 16-bit number. The first channel has the highest
        // bits.
        unsigned shared = wholeBytes ? 0 : std::uint8_t(from[0]) | std::uint8_t(from[1]) << 8, left = 16;
        for (std::size_t c = 0; c < channels.size(); ++c) {
            unsigned most = (1u << channelBits[c]) - 1;
            auto value = wholeBytes ? std::uint8_t(from[c])
                                    : std::uint8_t((shared >> (left -= channelBits[c]) & most) * 255 / most);
            if (channels[c] == 'l') to[0] = to[1] = to[2] = value;
            if (auto at = std::string_view("rgba").find(channels[c]); at != std::string_view::npos)
                to[at] = value;
        }
    }
    return rgba;
}

} // namespace

bool decodePvr(std::string_view bytes, PictureFile& picture) {
    const auto file = readHeader(bytes);
    if (!file) return false;
    picture.setSizeInFile(file->width, file->height);
    picture.pixels = decode(*file);
    if (picture.pixels.empty())
        throw kiv::util::KIVException(
            "the file is incomplete, or the program does not support its pixel format");
    picture.hasAlpha = file->channels.find('a') != std::string_view::npos;
    Image::unpremultiply(picture.pixels);
    return true;
}

} // namespace engine
