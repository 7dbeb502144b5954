/*
 * Decodes a TIFF picture that lies in memory into RGBA pixels. `decodeTiff` checks the signature,
 * then lets libtiff pull the data through the callbacks of `Source`, which stand in for a real
 * file and share one read position. A wrong signature gives false, so the caller can tell another
 * format from a damaged file, which throws.
 */
#include "engine/picture/FileFormats.h"

#include "engine/picture/Image.h"
#include "utility/KIVException.h"

#include <tiffio.h>

#include <algorithm>
#include <memory>

namespace engine {

namespace {

/// The content of a file that is read from memory.
struct Source {
    // Only a view, so the caller's buffer must outlive the decoding.
    std::string_view bytes;
    std::size_t position = 0;

    static tmsize_t read(thandle_t handle, void* target, tmsize_t size) {
        auto& [bytes, position] = *static_cast<Source*>(handle);
        // `copy` throws if the start is beyond the end, and `seek` may put it there, hence the
        // `min`. With 10 bytes and position 8, a request for 4 returns 2.
        const std::size_t count =
            bytes.copy(static_cast<char*>(target), std::size_t(size), std::min(position, bytes.size()));
        position += count;
        return tmsize_t(count);
    }
    static toff_t seek(thandle_t handle, toff_t offset, int origin) {
        auto& [bytes, position] = *static_cast<Source*>(handle);
        position = offset + (origin == SEEK_CUR ? position : origin == SEEK_END ? bytes.size() : 0);
        return position;
    }
    static int close(thandle_t) { return 0; }
    static toff_t getSize(thandle_t handle) { return static_cast<Source*>(handle)->bytes.size(); }
};

} // namespace

bool decodeTiff(std::string_view bytes, PictureFile& picture) {
    using namespace std::string_view_literals;
    // The `sv` suffix keeps the zero byte in the comparison. A plain C string would end before it.
    if (!bytes.starts_with("II*\0"sv) && !bytes.starts_with("MM\0*"sv)) return false;
    [[maybe_unused]] static const auto previousHandler = TIFFSetWarningHandler(nullptr);
    Source source{bytes};
    const std::unique_ptr<TIFF, decltype(&TIFFClose)> file(
        TIFFClientOpen("TIFF", "r", &source, Source::read, Source::read, Source::seek, Source::close,
                       Source::getSize, nullptr, nullptr),
        TIFFClose);
    std::uint32_t width = 0, height = 0;
    if (file) {
        TIFFGetField(file.get(), TIFFTAG_IMAGEWIDTH, &width);
        TIFFGetField(file.get(), TIFFTAG_IMAGELENGTH, &height);
    }
    picture.setSizeInFile(width, height);
    picture.pixels.resize(std::size_t(width) * height * 4);
    if (!TIFFReadRGBAImageOriented(file.get(), width, height,
                                   reinterpret_cast<std::uint32_t*>(picture.pixels.data()),
                                   ORIENTATION_TOPLEFT))
        throw kiv::util::KIVException("the file is damaged");
    picture.hasAlpha = true;
    // libtiff delivers colours multiplied by alpha.
    Image::unpremultiply(picture.pixels);
    return true;
}

} // namespace engine
