#include "engine/picture/MutableTexture.h"

#include <algorithm>
#include <cstring>

namespace engine {

MutableTexture::MutableTexture(int width, int height)
    : Texture(width, height), pixels(std::size_t(getPixelWidth()) * getPixelHeight(), Color4(0, 0, 0, 0)) {
    uploadOpaque({&pixels.data()->r, pixels.size() * sizeof(Color4)}); // colours of 0 need no work either
}

MutableTexture::MutableTexture(const Image& image)
    : Texture(image.getWidth(), image.getHeight()), pixels(std::size_t(getPixelWidth()) * getPixelHeight()) {
    static_assert(sizeof(Color4) == 4);
    std::memcpy(pixels.data(), image.getPixels().data(), image.getPixels().size());
    touchAll();
    apply();
}

bool MutableTexture::setPixel(int x, int y, Color4 color) {
    if (!contains(x, y)) return false;
    pixels[indexOf(x, y)] = color;
    touchArea({x, y, x, y});
    return true;
}

void MutableTexture::fillRow(int y, int first, int last, Color4 color) {
    first = std::max(first, 0);
    last = std::min(last, getPixelWidth() - 1);
    if (y < 0 || y >= getPixelHeight() || first > last) return;
    std::fill_n(pixels.begin() + std::ptrdiff_t(indexOf(first, y)), last - first + 1, color);
    touchArea({first, y, last, y});
}

void MutableTexture::fill(Color4 color) {
    std::ranges::fill(pixels, color);
    touchAll();
}

void MutableTexture::touchArea(const Area& area) {
    painted = {std::min(painted.left, area.left), std::min(painted.top, area.top),
               std::max(painted.right, area.right), std::max(painted.bottom, area.bottom)};
}

void MutableTexture::apply() {
    auto [left, top, right, bottom] = std::exchange(painted, Area());
    if (left > right) return;
    const std::size_t columns = std::size_t(right - left + 1), rows = std::size_t(bottom - top + 1);
    const Color4* from = &pixels[indexOf(left, top)];
    std::vector<Color4> part;
    if (columns < std::size_t(getPixelWidth())) {
        part.reserve(columns * rows);
        for (int y = top; y <= bottom; ++y) {
            const Color4* row = &pixels[indexOf(left, y)];
            part.insert(part.end(), row, row + columns);
        }
        from = part.data();
    }
    upload({&from->r, columns * rows * sizeof(Color4)}, left, top, int(columns));
}

void MutableTexture::reload() {
    Texture::reload();
    touchAll();
    apply();
}

} // namespace engine
