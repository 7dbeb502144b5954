#include "engine/picture/PictureFile.h"

#include "engine/picture/CompressedImage.h"
#include "engine/picture/Image.h"
#include "engine/picture/JpegFile.h"
#include "engine/picture/PvrFile.h"

#include <SDL_image.h>

#include <algorithm>
#include <memory>

namespace engine {

namespace {

using Pixels = std::vector<std::uint8_t>;

/// Reads numbers in either byte order. Returns 0 beyond the end of the data.
class ByteReader {
public:
    ByteReader(std::string_view data, bool littleEndian) : data(data), littleEndian(littleEndian) {}
    std::uint32_t readNumber(std::size_t offset, unsigned count) const {
        std::uint32_t value = 0;
        if (offset > data.size() || data.size() - offset < count) return 0;
        for (unsigned i = 0; i < count; ++i) {
            auto byte = std::uint32_t(std::uint8_t(data[offset + i]));
            value |= byte << 8 * (littleEndian ? i : count - 1 - i);
        }
        return value;
    }

private:
    std::string_view data;
    bool littleEndian;
};

/// Returns the offset of a PNG chunk, which begins with its length. Returns 0 if the chunk is missing or
/// incomplete.
std::size_t findChunk(std::string_view data, std::string_view name) {
    for (std::size_t at = 8; at + 12 <= data.size();) {
        std::size_t next = at + 12 + ByteReader(data, false).readNumber(at, 4);
        if (next > data.size()) break;
        if (data.substr(at + 4, 4) == name) return at;
        at = next;
    }
    return 0;
}

struct Extent {
    std::uint64_t width = 0, height = 0;
};

Extent readPngSize(std::string_view data) {
    // Refuse incomplete files, because the decoder would search for their end forever.
    if (!findChunk(data, "IEND")) return {};
    return {ByteReader(data, false).readNumber(16, 4), ByteReader(data, false).readNumber(20, 4)};
}

/// Returns the size of a JPEG image. It is stored in the frame header, so this function skips all segments
/// before that header.
Extent readJpegSize(std::string_view data) {
    ByteReader bytes(data, false);
    for (std::size_t at = 2; at + 9 < data.size();) {
        if (bytes.readNumber(at, 1) != 0xFF) return {};
        auto marker = bytes.readNumber(at + 1, 1);
        bool beginsPicture =
            marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (beginsPicture) {
            // Refuse incomplete files, which have no end marker. The decoder would fill the missing part with
            // grey.
            if (data.find("\xFF\xD9", at) == data.npos) return {};
            return {bytes.readNumber(at + 7, 2), bytes.readNumber(at + 5, 2)};
        }
        at += marker == 0xFF ? 1 : 2 + std::max(bytes.readNumber(at + 2, 2), 2u);
    }
    return {};
}

/// Returns the value of a tag in a TIFF file, or 0 if the tag does not exist.
std::uint32_t readTag(std::string_view tiff, unsigned tag) {
    ByteReader bytes(tiff, tiff.starts_with('I'));
    std::uint32_t found = 0;
    std::size_t directory = bytes.readNumber(4, 4);
    for (std::uint32_t i = 0, count = bytes.readNumber(directory, 2); i < count; ++i) {
        std::size_t entry = directory + 2 + 12 * std::size_t(i);
        if (bytes.readNumber(entry, 2) == tag)
            found = bytes.readNumber(entry + 8, bytes.readNumber(entry + 2, 2) == 3 ? 2 : 4);
    }
    return found;
}

Extent readTiffSize(std::string_view data) { return {readTag(data, 256), readTag(data, 257)}; }

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

PictureFile decodeWithSdl(std::string_view bytes, const Extent& extent) {
    Surface surface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1), SDL_FreeSurface);
    if (!surface) return {IMG_GetError()};
    if (surface->w != int(extent.width) || surface->h != int(extent.height))
        return {"the file contains images of different sizes"};
    bool alpha = surface->format->Amask != 0 || SDL_HasColorKey(surface.get());
    if (surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) return {SDL_GetError()};
    const std::size_t row = extent.width * 4;
    PictureFile file{"", {}, alpha};
    file.pixels.reserve(row * extent.height);
    for (std::size_t y = 0; y < extent.height; ++y) {
        const auto* from =
            static_cast<const std::uint8_t*>(surface->pixels) + y * std::size_t(surface->pitch);
        file.pixels.insert(file.pixels.end(), from, from + row);
    }
    return file;
}

PictureFile decodePng(std::string_view data, const Extent& extent) {
    ByteReader bytes(data, false);
    bool isGrey = bytes.readNumber(25, 1) == 0;
    std::size_t part = findChunk(data, "tRNS");
    if (!isGrey || !part) return decodeWithSdl(data, extent);

    // SDL cannot decode greyscale images in which one tone is transparent. Therefore the information about
    // this tone is removed, and the transparency is added afterwards.
    PictureFile file = decodeWithSdl(std::string(data).erase(part, 12 + bytes.readNumber(part, 4)), extent);
    if (file.pixels.empty()) return file;
    unsigned depth = bytes.readNumber(24, 1), tone = bytes.readNumber(part + 8, 2);
    tone = depth > 8 ? tone >> 8 : tone * 255 / ((1u << depth) - 1);
    for (std::size_t i = 0; i < file.pixels.size(); i += 4)
        if (file.pixels[i] == tone) file.pixels[i + 3] = 0;
    file.hasAlpha = true;
    return file;
}

/// Reduces an image to half its width and height. Each new pixel is the average of up to four pixels.
/// Transparent pixels do not influence the colour.
Pixels reduceToHalf(const Pixels& from, std::size_t width, std::size_t height) {
    Pixels half;
    half.reserve((width + 1) / 2 * ((height + 1) / 2) * 4);
    for (std::size_t y = 0; y < height; y += 2)
        for (std::size_t x = 0; x < width; x += 2) {
            unsigned sum[4] = {}, count = 0;
            for (std::size_t v = y; v < std::min(y + 2, height); ++v)
                for (std::size_t u = x; u < std::min(x + 2, width); ++u, ++count) {
                    const std::uint8_t* p = from.data() + (v * width + u) * 4;
                    for (int channel = 0; channel < 3; ++channel) sum[channel] += p[channel] * p[3];
                    sum[3] += p[3];
                }
            for (int channel = 0; channel < 3; ++channel)
                half.push_back(std::uint8_t(sum[3] ? sum[channel] / sum[3] : 0));
            half.push_back(std::uint8_t(sum[3] / count));
        }
    return half;
}

} // namespace

bool PictureFile::hasRotationTag(std::string_view head) {
    // The rotation of a photo is stored in a small TIFF file (Exif) before the image.
    constexpr std::string_view mark("Exif\0\0", 6);
    constexpr unsigned orientation = 274, upright = 1;
    const std::size_t at = head.starts_with("\xFF\xD8") ? head.find(mark) : head.npos;
    return at != head.npos && readTag(head.substr(at + mark.size()), orientation) > upright;
}

PictureFile PictureFile::decode(std::string_view bytes, std::uint64_t maxSide,
                                std::uint64_t maxPixelCount) try {
    auto unpacked = decompress(bytes);
    if (unpacked) bytes = *unpacked;

    using namespace std::string_view_literals;
    auto pvr = PvrFile::read(bytes);
    bool jpeg = bytes.starts_with("\xFF\xD8\xFF"sv), png = bytes.starts_with("\x89PNG\r\n\x1a\n"sv),
         tiff = bytes.starts_with("II*\0"sv) || bytes.starts_with("MM\0*"sv);
    if (!jpeg && !png && !tiff && !pvr)
        return {"the file contains no PNG, JPEG, TIFF or PVR image. Save the image as .png or .jpg"};
    Extent extent;
    if (jpeg) extent = readJpegSize(bytes);
    if (png) extent = readPngSize(bytes);
    if (tiff) extent = readTiffSize(bytes);
    if (pvr) extent = {pvr->width, pvr->height};
    auto [width, height] = extent;
    if (width == 0 || height == 0) return {"the file is damaged"};

    // `most` is the largest factor by which an image can be reduced. It is higher for JPEG files, because
    // other images must first be decoded at full size.
    unsigned shrink = 1, most = jpeg ? 8 : 2;
    auto isTooLarge = [&] {
        return std::max(width, height) > maxSide * shrink || width * height > maxPixelCount * shrink * shrink;
    };
    while (isTooLarge() && shrink < most) shrink *= 2;
    if (isTooLarge()) return {"the image is too large"};

    PictureFile file;
    if (jpeg) file.pixels = decodeJpeg(bytes, shrink, file.error);
    if (png) file = decodePng(bytes, extent);
    if (tiff) file = decodeWithSdl(bytes, extent);
    if (pvr)
        file = {"the file is incomplete, or the program does not support its pixel format", pvr->decode(),
                pvr->hasAlpha()};
    if (file.pixels.empty()) return file;
    if (tiff || pvr) Image::unpremultiply(file.pixels);
    if (!jpeg && shrink > 1) file.pixels = reduceToHalf(file.pixels, width, height);
    file.width = int((width + shrink - 1) / shrink);
    file.height = int((height + shrink - 1) / shrink);
    file.widthInFile = int(width);
    file.heightInFile = int(height);
    return file;
} catch (const std::bad_alloc&) {
    return {"there is not enough memory"};
}

} // namespace engine
