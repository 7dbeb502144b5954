#include "engine/picture/CompressedImage.h"

#include <zlib.h>

namespace engine {

namespace {

/// Decodes base64 up to the first invalid character. Spaces and line breaks are skipped.
std::string fromBase64(std::string_view text) {
    constexpr std::string_view digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string bytes;
    unsigned bits = 0, count = 0;
    for (char c : text) {
        if (c == '\n' || c == '\r' || c == '\t' || c == ' ') continue;
        auto digit = digits.find(c);
        if (digit == digits.npos) break;
        bits = (bits << 6 | unsigned(digit)) & 0xFFFFFF;
        count += 6;
        if (count >= 8) bytes += char(bits >> (count -= 8) & 0xFF);
    }
    return bytes;
}

} // namespace

std::optional<std::string> decompress(std::string_view file) {
    // ".ccz" files have an additional header of 16 bytes.
    if (file.starts_with("CCZ!")) file.remove_prefix(std::min<std::size_t>(file.size(), 16));
    z_stream stream{};
    if (inflateInit2(&stream, 15 + 32) != Z_OK) return {};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(file.data()));
    stream.avail_in = uInt(file.size());
    std::string bytes;
    int state = Z_OK;
    // Stop when the data is larger than the largest possible image with its header. This image has four times
    // `maxPixelCount` pixels, because it is reduced to half its width and height later.
    while (state == Z_OK && bytes.size() < std::size_t(Image::maxPixelCount) * 4 * 4 + 4096) {
        char part[16384];
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof part;
        state = inflate(&stream, Z_NO_FLUSH);
        bytes.append(part, sizeof part - stream.avail_out);
    }
    inflateEnd(&stream);
    if (state != Z_STREAM_END) return {};
    return bytes;
}

Ptr<Image> decodeBase64Image(std::string_view base64, std::string_view name) {
    return Image::decode(fromBase64(base64), name);
}

} // namespace engine
