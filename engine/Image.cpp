/*
 * Decodes PNG, JPEG and TIFF into rows of four bytes per pixel, and encodes such pixels as PNG or
 * JPEG. The header is read here first, so that sizes are checked before SDL decodes anything. The
 * same header tells `decode` which corrections the pixels need afterwards: mixing inks or dividing
 * colours by alpha. Saving encodes into memory and then writes the file in one go.
 */
#include "engine/Image.h"

#include "engine/Files.h"
#include "utility/Files.h"
#include "utility/Log.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>
#include <optional>

namespace engine {

namespace {

using kiv::util::log::Log;

/// What a file says about its picture before it is decoded.
struct Header {
    // A size of 0 stands for a damaged file: the readers return an empty header and `decode`
    // refuses it.
    std::uint32_t width = 0, height = 0;
    // What the decoder leaves undone
    bool isForPrint = false;   ///< holds the amounts of four inks instead of colours
    bool isMultiplied = false; ///< colours by their alpha
};

/// Reads numbers of either byte order; 0 past the end.
class Bytes {
public:
    Bytes(std::string_view data, bool littleEndian) : data(data), littleEndian(littleEndian) {}
    std::uint32_t at(std::size_t offset, unsigned count) const {
        std::uint32_t value = 0;
        // The subtraction comes after the test of `offset`, so it cannot wrap below 0.
        if (offset > data.size() || data.size() - offset < count) return 0;
        for (unsigned i = 0; i < count; ++i) {
            auto byte = std::uint32_t(std::uint8_t(data[offset + i]));
            // The bytes 01 02 make 258 in big endian and 513 in little endian. `count` may be 4 at
            // most.
            value |= byte << 8 * (littleEndian ? i : count - 1 - i);
        }
        return value;
    }

private:
    std::string_view data;
    bool littleEndian;
};

/// Goes from chunk to chunk up to the last: the decoder would look for the end of a cut file for ever.
Header readPng(std::string_view data) {
    Bytes bytes(data, false);
    for (std::size_t at = 8; at + 12 <= data.size();) {
        // A chunk has 12 bytes besides its data: length, type and checksum. The first one, at 8
        // with 13 bytes of data, leads to 33.
        std::size_t next = at + 12 + bytes.at(at, 4);
        if (next > data.size()) return {};
        // The sizes come from the first chunk, whose data begins at 16, but count only once the
        // end chunk has been reached whole.
        if (data.substr(at + 4, 4) == "IEND") return {bytes.at(16, 4), bytes.at(20, 4)};
        at = next;
    }
    return {};
}

/// Goes from marker to marker up to the one that begins the picture.
Header readJpeg(std::string_view data) {
    Bytes bytes(data, false);
    for (std::size_t at = 2; at + 9 < data.size();) {
        if (bytes.at(at, 1) != 0xFF) return {};
        auto marker = bytes.at(at + 1, 1);
        // The three numbers left out lie in the same range but begin no picture: they stand for
        // Huffman tables, a reserved marker and arithmetic coding.
        bool beginsPicture =
            marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (beginsPicture) {
            // The decoder fills what is missing with grey; a file cut short has no end marker.
            if (data.find("\xFF\xD9", at) == data.npos) return {};
            // Height stands before width in the file. Four components per pixel mean inks.
            return {bytes.at(at + 7, 2), bytes.at(at + 5, 2), bytes.at(at + 9, 1) == 4};
        }
        // Repeated 0xFF bytes are padding and are passed one by one. Otherwise the length counts
        // its own two bytes, so taking at least 2 keeps the walk moving forward even when the file
        // says 0.
        at += marker == 0xFF ? 1 : 2 + std::max(bytes.at(at + 2, 2), 2u);
    }
    return {};
}

// Needs data that is not empty; `readHeader` has matched four bytes before it calls this.
Header readTiff(std::string_view data) {
    Bytes bytes(data, data[0] == 'I');
    Header header{.isMultiplied = true};
    std::size_t directory = bytes.at(4, 4);
    for (std::uint32_t i = 0, count = bytes.at(directory, 2); i < count; ++i) {
        std::size_t entry = directory + 2 + 12 * std::size_t(i);
        // Type 3 is a 16-bit number at the front of a four-byte field. Read as four bytes in big
        // endian, 00 40 00 00 would give 4194304 instead of 64.
        auto value = bytes.at(entry + 8, bytes.at(entry + 2, 2) == 3 ? 2 : 4);
        if (bytes.at(entry, 2) == 256) header.width = value;
        if (bytes.at(entry, 2) == 257) header.height = value;
    }
    return header;
}

// Nothing means an unknown format, while a header of zeros means a known format with damaged
// contents; `decode` reports them differently.
std::optional<Header> readHeader(std::string_view data) {
    using namespace std::string_view_literals;
    if (data.starts_with("\x89PNG\r\n\x1a\n"sv)) return readPng(data);
    if (data.starts_with("\xFF\xD8\xFF"sv)) return readJpeg(data);
    // The `sv` suffix keeps the zero byte inside these signatures; a plain literal would end
    // there.
    if (data.starts_with("II*\0"sv) || data.starts_with("MM\0*"sv)) return readTiff(data);
    return std::nullopt;
}

/// SDL hands the inks out as if they were colours: yellow, magenta, cyan and black, each as the light that it
/// leaves.
void mixInks(std::vector<std::uint8_t>& pixels) {
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        std::uint8_t* p = pixels.data() + i;
        std::swap(p[0], p[2]);
        // Each colour is dimmed by the light that black leaves: 200 with 128 gives 100. The fourth
        // byte is used up by this and then becomes full opacity.
        for (int channel = 0; channel < 3; ++channel) p[channel] = std::uint8_t(p[channel] * p[3] / 255);
        p[3] = 255;
    }
}

struct SurfaceFree {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceFree>;

/// Lets SDL write into a text.
SDL_RWops* writer(std::string& target) {
    SDL_RWops* ops = SDL_AllocRW();
    if (!ops) return nullptr;
    *ops = {};
    ops->type = SDL_RWOPS_UNKNOWN;
    ops->hidden.unknown.data1 = &target;
    ops->write = [](SDL_RWops* o, const void* data, size_t size, size_t count) {
        static_cast<std::string*>(o->hidden.unknown.data1)
            ->append(static_cast<const char*>(data), size * count);
        return count;
    };
    ops->close = [](SDL_RWops* o) {
        SDL_FreeRW(o);
        return 0;
    };
    return ops;
}

// Only the path is lowered, so `extension` must be given in lower case. The length test keeps the
// backward comparison inside the path.
bool endsWith(std::string_view path, std::string_view extension) {
    return path.size() >= extension.size() &&
           std::equal(extension.rbegin(), extension.rend(), path.rbegin(),
                      [](char a, char b) { return a == (b >= 'A' && b <= 'Z' ? b + 32 : b); });
}

} // namespace

Ptr<Image> Image::load(std::string_view path) {
    auto bytes = files::read(path);
    if (!bytes) {
        Log::WriteError("Picture not found: " + std::string(path));
        return nullptr;
    }
    return decode(*bytes, path);
}

Ptr<Image> Image::decode(std::string_view bytes, std::string_view name) {
    auto refuse = [&](std::string_view reason) {
        Log::WriteError("Picture not read: " + std::string(name) + ": " + std::string(reason));
        return nullptr;
    };
    auto header = readHeader(bytes);
    if (!header) return refuse("neither PNG, JPEG nor TIFF");
    auto [width, height, isForPrint, isMultiplied] = *header;
    if (width == 0 || height == 0) return refuse("damaged");
    // The sides are tested first, so the product is formed only from sides within `maxSide`.
    if (width > maxSide || height > maxSide || width * height > maxPixels) return refuse("too large");

    Surface decoded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
    if (!decoded) return refuse(IMG_GetError());
    // The limits were tested on the header's sizes, and the copy below relies on them, so the
    // decoder must agree.
    if (decoded->w != int(width) || decoded->h != int(height)) return refuse("its sizes differ");
    // With inks the fourth channel is black, not opacity, so it must not count as alpha.
    bool alpha = !isForPrint && (decoded->format->Amask != 0 || SDL_HasColorKey(decoded.get()));
    Surface rgba(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!rgba) return refuse(SDL_GetError());
    std::vector<std::uint8_t> pixels(std::size_t(width) * height * 4);
    // Copies row by row because `pitch` may be larger than the bytes of a row's pixels.
    for (std::size_t y = 0; y < height; ++y)
        std::memcpy(pixels.data() + y * width * 4, static_cast<char*>(rgba->pixels) + y * rgba->pitch,
                    width * 4);
    if (isForPrint) mixInks(pixels);
    if (isMultiplied) unmultiply(pixels);
    return new Image(int(width), int(height), std::move(pixels), alpha);
}

Ptr<Image> Image::fromPixels(int width, int height, std::vector<std::uint8_t> rgba, bool hasAlpha) {
    if (width <= 0 || height <= 0 || rgba.size() != std::size_t(width) * std::size_t(height) * 4)
        return nullptr;
    return new Image(width, height, std::move(rgba), hasAlpha);
}

Color4 Image::getPixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {0, 0, 0, 0};
    const std::uint8_t* p = pixels.data() + (std::size_t(y) * width + x) * 4;
    return {p[0], p[1], p[2], p[3]};
}

// Divides with rounding: 64 at alpha 128 becomes 128. Alpha 0 is skipped, as it cannot divide, and
// 255 would change nothing. The cap at 255 catches colours larger than their alpha.
void Image::unmultiply(std::span<std::uint8_t> rgba) {
    for (std::size_t i = 0; i + 3 < rgba.size(); i += 4) {
        unsigned alpha = rgba[i + 3];
        if (alpha == 0 || alpha == 255) continue;
        for (std::size_t channel = i; channel < i + 3; ++channel)
            rgba[channel] = std::uint8_t(std::min(255u, (rgba[channel] * 255 + alpha / 2) / alpha));
    }
}

bool Image::save(const std::string& path) const {
    bool jpeg = endsWith(path, ".jpg") || endsWith(path, ".jpeg");
    if (!jpeg && !endsWith(path, ".png")) {
        Log::WriteError("Picture not saved, neither PNG nor JPEG: " + path);
        return false;
    }
    Surface rgb(SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24));
    if (!rgb) return false;
    for (int y = 0; y < height; ++y) {
        auto* to = static_cast<std::uint8_t*>(rgb->pixels) + std::size_t(y) * rgb->pitch;
        const std::uint8_t* from = pixels.data() + std::size_t(y) * width * 4;
        // Takes three of every four bytes, so opacity is dropped and the saved colours are those
        // stored, not blended with anything.
        for (int x = 0; x < width; ++x, to += 3, from += 4) std::copy_n(from, 3, to);
    }
    std::string bytes;
    // The 1 lets SDL close the writer; 90 is the JPEG quality. As the bytes gather in memory, a
    // failed encoding leaves an existing file untouched.
    int error =
        jpeg ? IMG_SaveJPG_RW(rgb.get(), writer(bytes), 1, 90) : IMG_SavePNG_RW(rgb.get(), writer(bytes), 1);
    bool saved = error == 0 && kiv::util::writeFile(path, bytes);
    if (!saved) Log::WriteError("Picture not saved: " + path);
    return saved;
}

} // namespace engine
