#include "engine/SpriteFrame.h"

#include "engine/TextureCache.h"

namespace engine {

SpriteFrame::SpriteFrame(Ptr<Texture> whole) : texture(std::move(whole)) {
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

} // namespace engine
