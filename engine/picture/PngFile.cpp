#include "engine/picture/FileFormats.h"

#include "utility/KIVException.h"

#include <png.h>

namespace engine {

namespace {

struct Reader {
    std::string_view unread; ///< the rest of the file
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, handleError, ignoreWarning);
    png_infop info = png_create_info_struct(png);

    ~Reader() { png_destroy_read_struct(&png, &info, nullptr); }

    static void handleError(png_structp png, png_const_charp) { png_longjmp(png, 1); }
    static void ignoreWarning(png_structp, png_const_charp) {}
    static void read(png_structp png, png_bytep target, std::size_t size) {
        auto& unread = static_cast<Reader*>(png_get_io_ptr(png))->unread;
        if (unread.copy(reinterpret_cast<char*>(target), size) < size) png_error(png, "incomplete");
        unread.remove_prefix(size);
    }
};

} // namespace

bool decodePng(std::string_view bytes, PictureFile& picture) {
    if (!bytes.starts_with("\x89PNG\r\n\x1a\n")) return false;
    Reader reader{bytes};
    const auto png = reader.png;
    const auto info = reader.info;
    if (!info) throw std::bad_alloc();
    // On errors, the library jumps to this line with `longjmp`. Therefore no objects with destructors may be
    // created below.
    if (setjmp(png_jmpbuf(png))) throw kiv::util::KIVException("the file is damaged");
    png_set_read_fn(png, &reader, Reader::read);
    png_read_info(png, info);
    const auto width = png_get_image_width(png, info), height = png_get_image_height(png, info);
    picture.setSizeInFile(width, height);
    picture.hasAlpha =
        png_get_color_type(png, info) & PNG_COLOR_MASK_ALPHA || png_get_valid(png, info, PNG_INFO_tRNS);
    png_set_expand(png);
    png_set_strip_16(png);
    png_set_gray_to_rgb(png);
    png_set_add_alpha(png, 255, PNG_FILLER_AFTER);
    picture.pixels.resize(std::size_t(width) * height * 4);
    for (int pass = png_set_interlace_handling(png); pass > 0; --pass)
        for (std::size_t y = 0; y < height; ++y) png_read_row(png, &picture.pixels[y * width * 4], nullptr);
    // The rest of the file is not read, because some programs write a wrong end.
    return true;
}

std::string readPngColorProfile(std::string_view head) {
    Reader reader{head};
    png_charp name = nullptr;
    png_bytep profile = nullptr;
    png_uint_32 size = 0;
    int compression = 0;
    if (!reader.info || setjmp(png_jmpbuf(reader.png))) return {};
    png_set_read_fn(reader.png, &reader, Reader::read);
    png_read_info(reader.png, reader.info);
    png_get_iCCP(reader.png, reader.info, &name, &compression, &profile, &size);
    return {reinterpret_cast<const char*>(profile), size};
}

std::string encodePng(const std::vector<std::uint8_t>& pixels, int width, int height) {
    std::vector<std::uint8_t> rgb;
    rgb.reserve(pixels.size() / 4 * 3);
    for (std::size_t i = 0; i < pixels.size(); i += 4) rgb.insert(rgb.end(), &pixels[i], &pixels[i] + 3);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGB;
    image.flags = PNG_IMAGE_FLAG_FAST;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(size, '\0');
    if (!png_image_write_to_memory(&image, bytes.data(), &size, false, rgb.data(), 0, nullptr)) size = 0;
    bytes.resize(size);
    return bytes;
}

} // namespace engine
