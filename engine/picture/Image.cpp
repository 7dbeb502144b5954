#include "engine/picture/Image.h"

#include "engine/picture/FileFormats.h"
#include "engine/system/Files.h"
#include "utility/CharEncode.h"
#include "utility/Files.h"
#include "utility/Log.h"

#include <filesystem>
#include <fstream>

namespace engine {

using kiv::util::log::Log;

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

kiv::math::Size Image::readPngSize(const std::string& path) {
    constexpr std::string_view signature = "\x89PNG\r\n\x1a\n", end = "IEND\xae\x42\x60\x82";
    std::string head(24, 0), tail(end.size(), 0); // `head` ends with the width and the height
    std::ifstream file(path, std::ios::binary);
    file.read(head.data(), std::streamsize(head.size()));
    file.seekg(-std::streamoff(tail.size()), std::ios::end);
    file.read(tail.data(), std::streamsize(tail.size()));
    if (!file || !head.starts_with(signature) || tail != end) return {};
    return {float(readBigEndianNumber(head, 16)), float(readBigEndianNumber(head, 20))};
}

Ptr<Image> Image::decode(std::string_view bytes, std::string_view name) {
    PictureFile file = PictureFile::decode(bytes);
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
