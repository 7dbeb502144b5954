#include "engine/picture/MutableTexture.h"

#include "engine/picture/Premultiply.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstring>

namespace engine {

MutableTexture::MutableTexture(int width, int height)
    : Texture(width, height), pixels(std::size_t(getPixelWidth()) * getPixelHeight(), Color4(0, 0, 0, 0)) {
    // All values are 0, so they need not be multiplied by alpha.
    uploadPremultipliedPixels({&pixels.data()->r, pixels.size() * sizeof(Color4)});
}

MutableTexture::MutableTexture(const Image& image)
    : Texture(image.getWidth(), image.getHeight()), pixels(std::size_t(getPixelWidth()) * getPixelHeight()) {
    static_assert(sizeof(Color4) == 4);
    // The image may be wider than the texture, because the size of textures is limited.
    const auto row = std::size_t(image.getWidth()) * sizeof(Color4);
    for (int y = 0; y < getPixelHeight(); ++y)
        std::memcpy(&pixels[indexOf(0, y)], &image.getPixels()[std::size_t(y) * row],
                    std::size_t(getPixelWidth()) * sizeof(Color4));
    markAllChanged();
    apply();
}

bool MutableTexture::setPixel(int x, int y, Color4 color) {
    if (!contains(x, y)) return false;
    pixels[indexOf(x, y)] = color;
    markAreaChanged({x, y, x, y});
    return true;
}

void MutableTexture::fillRow(int y, int first, int last, Color4 color) {
    first = std::max(first, 0);
    last = std::min(last, getPixelWidth() - 1);
    if (y < 0 || y >= getPixelHeight() || first > last) return;
    std::fill_n(pixels.begin() + std::ptrdiff_t(indexOf(first, y)), last - first + 1, color);
    markAreaChanged({first, y, last, y});
}

void MutableTexture::fill(Color4 color) {
    std::ranges::fill(pixels, color);
    markAllChanged();
}

void MutableTexture::markAreaChanged(const Area& area) {
    changedArea = {std::min(changedArea.left, area.left), std::min(changedArea.top, area.top),
                   std::max(changedArea.right, area.right), std::max(changedArea.bottom, area.bottom)};
}

void MutableTexture::apply() {
    Area area = std::exchange(changedArea, areaWithoutPixels);
    if (area.left > area.right) return;
    if (mipmaps.empty()) return upload(getPremultipliedPart(area));
    const int right = getPixelWidth() - 1, bottom = getPixelHeight() - 1;
    // The mipmaps also depend on the pixels around the changed area.
    const Raster pixels =
        getPremultipliedPart({std::max(area.left - 2, 0), std::max(area.top - 2, 0),
                              std::min(area.right + 2, right), std::min(area.bottom + 2, bottom)});
    upload(pixels);
    updateMipmaps(pixels, area);
}

Raster MutableTexture::getPremultipliedPart(const Area& area) const {
    Raster part{area.left, area.top, area.right - area.left + 1, area.bottom - area.top + 1};
    part.rgba.reserve(std::size_t(part.width) * std::size_t(part.height) * sizeof(Color4));
    for (int y = area.top; y <= area.bottom; ++y) {
        const auto* row = &pixels[indexOf(area.left, y)].r;
        part.rgba.insert(part.rgba.end(), row, row + std::size_t(part.width) * sizeof(Color4));
    }
    premultiply(part.rgba);
    return part;
}

void MutableTexture::createMipmaps() {
    mipmaps.clear();
    int width = getPixelWidth(), height = getPixelHeight();
    while (width > 1 || height > 1) {
        width = std::max(width / 2, 1), height = std::max(height / 2, 1);
        mipmaps.push_back({0, 0, width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)});
    }
    const unsigned old = getGlId();
    allocate(int(mipmaps.size()) + 1);
    glDeleteTextures(1, &old);
    markAllChanged();
    apply();
}

void MutableTexture::updateMipmaps(const Raster& pixels, Area area) {
    const Raster* larger = &pixels;
    int width = getPixelWidth(), height = getPixelHeight(), number = 0;
    for (Raster& copy : mipmaps) {
        area = {std::max(area.left - 1, 0) / 2, std::max(area.top - 1, 0) / 2,
                std::min(area.right / 2, copy.width - 1), std::min(area.bottom / 2, copy.height - 1)};
        const Raster part = halveResolutionOfPart(*larger, width, height, area);
        upload(part, ++number);
        for (int y = 0; y < part.height; ++y)
            std::copy_n(part.rgba.begin() + std::ptrdiff_t(y) * part.width * 4, part.width * 4,
                        copy.rgba.begin() + (std::ptrdiff_t(part.top + y) * copy.width + part.left) * 4);
        larger = &copy;
        width = copy.width, height = copy.height;
    }
}

void MutableTexture::reload() {
    Texture::reload();
    markAllChanged();
    apply();
}

} // namespace engine
