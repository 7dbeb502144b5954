#include "engine/scene/SpriteFrame.h"

#include "engine/picture/TextureCache.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

/// Returns the image of a sprite sheet. The last image is kept in memory until the director's next step,
/// because a page usually requests many sprites of the same sheet at once.
Ptr<Image> readSheet(const Ptr<Texture>& texture) {
    static Ptr<Texture> lastTexture;
    static Ptr<Image> lastImage;
    if (texture == lastTexture) return lastImage;
    if (!lastTexture) Director::shared().runInNextStep([] { lastTexture = nullptr, lastImage = nullptr; });
    lastTexture = texture;
    return lastImage = texture->readImage();
}

} // namespace

SpriteFrame::SpriteFrame(Ptr<Texture> texture) : texture(texture) {
    if (texture) originalSize = rect.size = texture->getContentSize();
}

SpriteFrame::SpriteFrame(Ptr<Texture> texture, const Rect& rect, bool rotated, Point offset,
                         Size originalSize)
    : texture(std::move(texture)), rect(rect), rotated(rotated), offset(offset),
      originalSize(originalSize.isEmpty() ? rect.size : originalSize) {}

Ptr<SpriteFrame> SpriteFrame::fromFile(std::string_view path, const Rect& rect, bool rotated, Point offset,
                                       Size originalSize) {
    auto texture = TextureCache::shared().load(path);
    return texture ? kiv::util::make<SpriteFrame>(texture, rect, rotated, offset, originalSize) : nullptr;
}

Ptr<SpriteFrame> SpriteFrame::fromFile(std::string_view path) {
    auto texture = TextureCache::shared().load(path);
    return texture ? kiv::util::make<SpriteFrame>(texture) : nullptr;
}

std::array<Point, 4> SpriteFrame::getTextureCorners() const {
    if (!texture) return {};
    auto [width, height] = texture->getContentSize();
    Size stored = rotated ? Size{rect.size.height, rect.size.width} : rect.size;
    float left = rect.minX() / width, right = (rect.minX() + stored.width) / width;
    float top = rect.minY() / height, bottom = (rect.minY() + stored.height) / height;
    if (rotated) return {{{left, top}, {left, bottom}, {right, top}, {right, bottom}}};
    return {{{left, bottom}, {right, bottom}, {left, top}, {right, top}}};
}

Ptr<Image> SpriteFrame::readImage() const {
    auto sheet = texture ? readSheet(texture) : nullptr;
    if (!sheet) return nullptr;
    // A damaged sprite sheet may contain an extremely large size.
    const Size whole = texture->getContentSize();
    if (originalSize.width > std::max(whole.width, float(Image::maxSide)) ||
        originalSize.height > std::max(whole.height, float(Image::maxSide)))
        return nullptr;
    const int width = int(originalSize.width), height = int(originalSize.height);
    const int storedWidth = int(rect.size.width), storedHeight = int(rect.size.height);
    const int left = int((originalSize.width - rect.size.width) / 2 + offset.x);
    const int top = int((originalSize.height - rect.size.height) / 2 - offset.y);
    const auto [lowerLeft, lowerRight, upperLeft, upperRight] = getTextureCorners();
    const Point across = (upperRight - upperLeft) * (1.0f / float(storedWidth));
    const Point down = (lowerLeft - upperLeft) * (1.0f / float(storedHeight));
    std::vector<std::uint8_t> pixels(std::size_t(width) * std::size_t(height) * 4);
    for (int y = std::max(0, -top); y < storedHeight && top + y < height; ++y)
        for (int x = std::max(0, -left); x < storedWidth && left + x < width; ++x) {
            const Point from = upperLeft + across * (float(x) + 0.5f) + down * (float(y) + 0.5f);
            const Color4 color = sheet->getPixel(int(from.x * float(sheet->getWidth())),
                                                 int(from.y * float(sheet->getHeight())));
            std::memcpy(&pixels[(std::size_t(top + y) * std::size_t(width) + std::size_t(left + x)) * 4],
                        &color, sizeof color);
        }
    return Image::fromPixels(width, height, std::move(pixels), sheet->hasAlpha());
}

} // namespace engine
