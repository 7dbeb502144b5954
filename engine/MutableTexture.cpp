/*
 * Keeps a copy of a texture's pixels in memory, where painting and reading take place. Painting
 * widens a band of changed rows, and `apply` uploads that band and empties it. The copy also
 * restores the texture on `reload`.
 */
#include "engine/MutableTexture.h"

#include <algorithm>

namespace engine {

// The pixels start as zeros and all rows count as painted, so the first `apply` uploads the whole
// transparent picture.
MutableTexture::MutableTexture(int width, int height)
    : Texture(width, height), pixels(std::size_t(getPixelWidth()) * getPixelHeight() * 4), dirtyFrom(0),
      dirtyTo(getPixelHeight()) {
    apply();
}

Ptr<MutableTexture> MutableTexture::fromFile(std::string_view path) {
    auto image = Image::load(path);
    return image ? fromImage(*image) : nullptr;
}

Ptr<MutableTexture> MutableTexture::fromImage(const Image& image) {
    Ptr<MutableTexture> texture = new MutableTexture(image.getWidth(), image.getHeight());
    std::ranges::copy(image.getPixels(), texture->pixels.begin());
    texture->touchRows(0, image.getHeight());
    texture->apply();
    return texture;
}

Color4 MutableTexture::getPixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= getPixelWidth() || y >= getPixelHeight()) return {0, 0, 0, 0};
    const std::uint8_t* p = pixels.data() + (std::size_t(y) * getPixelWidth() + x) * 4;
    return {p[0], p[1], p[2], p[3]};
}

bool MutableTexture::setPixel(int x, int y, Color4 color) {
    if (x < 0 || y < 0 || x >= getPixelWidth() || y >= getPixelHeight()) return false;
    std::uint8_t* p = pixels.data() + (std::size_t(y) * getPixelWidth() + x) * 4;
    p[0] = color.r, p[1] = color.g, p[2] = color.b, p[3] = color.a;
    touchRows(y, y + 1);
    return true;
}

void MutableTexture::fill(Color4 color) {
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        std::uint8_t* p = pixels.data() + i;
        p[0] = color.r, p[1] = color.g, p[2] = color.b, p[3] = color.a;
    }
    touchRows(0, getPixelHeight());
}

// Keeps a single band: painting rows 2 and 9 makes it 2 to 10, and the rows between are uploaded
// too.
void MutableTexture::touchRows(int first, int last) {
    dirtyFrom = std::min(dirtyFrom, first);
    dirtyTo = std::max(dirtyTo, last);
}

void MutableTexture::apply() {
    if (dirtyFrom >= dirtyTo) return;
    std::size_t row = std::size_t(getPixelWidth()) * 4;
    upload({pixels.data() + dirtyFrom * row, (dirtyTo - dirtyFrom) * row}, dirtyFrom);
    // An empty band is height to 0, so the next `touchRows` sets both ends exactly to its own
    // rows.
    dirtyFrom = getPixelHeight();
    dirtyTo = 0;
}

void MutableTexture::reload() {
    Texture::reload();
    // Without this the band could be empty and `apply` would return without uploading.
    touchRows(0, getPixelHeight());
    apply();
}

} // namespace engine
