#include "engine/picture/Image.h"

#include "engine/picture/JpegFile.h"
#include "engine/picture/PictureFile.h"
#include "engine/system/Files.h"
#include "utility/CharEncode.h"
#include "utility/Files.h"
#include "utility/Log.h"

#include <SDL_image.h>

#include <filesystem>
#include <memory>

namespace engine {

namespace {

using kiv::util::log::Log;

struct SurfaceFree {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceFree>;

/// Creates an SDL output stream that appends to a string.
SDL_RWops* createOutputStream(std::string& target) {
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

/// Returns the content of a PNG file, without the alpha channel. Returns an empty string if this fails.
std::string encodePng(const std::vector<std::uint8_t>& pixels, int width, int height) {
    std::string bytes;
    Surface rgb(SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24));
    if (!rgb) return bytes;
    for (int y = 0; y < height; ++y) {
        auto* to = static_cast<std::uint8_t*>(rgb->pixels) + std::size_t(y) * rgb->pitch;
        const std::uint8_t* from = pixels.data() + std::size_t(y) * width * 4;
        for (int x = 0; x < width; ++x, to += 3, from += 4) std::copy_n(from, 3, to);
    }
    return IMG_SavePNG_RW(rgb.get(), createOutputStream(bytes), 1) == 0 ? bytes : "";
}

} // namespace

Ptr<Image> Image::load(std::string_view path) try {
    if (path.empty()) return nullptr;
    auto bytes = files::read(path);
    if (!bytes) {
        Log::WriteError("The image was not found: " + std::string(path) +
                        kiv::util::getSimilarFileHint(files::getFullPath(path)));
        return nullptr;
    }
    return decode(*bytes, path);
} catch (const std::bad_alloc&) {
    Log::WriteError("The image " + std::string(path) + " cannot be read, because there is not enough memory");
    return nullptr;
}

Ptr<Image> Image::decode(std::string_view bytes, std::string_view name) {
    PictureFile file = PictureFile::decode(bytes, maxSide, maxPixelCount);
    if (file.pixels.empty()) {
        Log::WriteError("The image " + std::string(name) + " cannot be read: " + file.error);
        return nullptr;
    }
    auto image = Ptr<Image>::adopt(new Image(file.width, file.height, std::move(file.pixels), file.hasAlpha));
    image->size = {float(file.widthInFile), float(file.heightInFile)};
    return image;
}

Ptr<Image> Image::fromPixels(int width, int height, std::vector<std::uint8_t> rgba, bool hasAlpha) {
    if (width <= 0 || height <= 0 || rgba.size() != std::size_t(width) * std::size_t(height) * 4)
        return nullptr;
    return Ptr<Image>::adopt(new Image(width, height, std::move(rgba), hasAlpha));
}

Color4 Image::getPixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {0, 0, 0, 0};
    const std::uint8_t* p = pixels.data() + (std::size_t(y) * width + x) * 4;
    return {p[0], p[1], p[2], p[3]};
}

void Image::unpremultiply(std::span<std::uint8_t> rgba) {
    for (std::size_t i = 0; i + 3 < rgba.size(); i += 4) {
        unsigned alpha = rgba[i + 3];
        if (alpha == 0 || alpha == 255) continue;
        for (std::size_t channel = i; channel < i + 3; ++channel)
            rgba[channel] = std::uint8_t(std::min(255u, (rgba[channel] * 255 + alpha / 2) / alpha));
    }
}

bool Image::save(const std::string& path) const {
    const std::string kind = kiv::util::CharEncode::toLower(std::filesystem::path(path).extension().string());
    const bool jpeg = kind == ".jpg" || kind == ".jpeg";
    if (!jpeg && kind != ".png") {
        Log::WriteError("The image cannot be saved, because its name must end with .png or .jpg: " + path);
        return false;
    }
    const auto bytes = (jpeg ? encodeJpeg : encodePng)(pixels, width, height);
    const bool saved = !bytes.empty() && kiv::util::writeFile(path, bytes);
    if (!saved) Log::WriteError("The image cannot be saved: " + path);
    return saved;
}

} // namespace engine
