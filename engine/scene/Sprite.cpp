#include "engine/scene/Sprite.h"

#include "engine/draw/Program.h"
#include "engine/scene/SpriteFrameCache.h"

namespace engine {

Sprite::Sprite() { Node::setAnchorPoint({0.5f, 0.5f}); }

Sprite::Sprite(Ptr<SpriteFrame> frame) : Sprite() { setDisplayFrame(std::move(frame)); }

Sprite::Sprite(Ptr<Texture> texture)
    : Sprite(texture ? make<SpriteFrame>(std::move(texture)) : Ptr<SpriteFrame>()) {}

Ptr<Sprite> Sprite::fromFile(std::string_view path) {
    auto frame = SpriteFrame::fromFile(path);
    return frame ? make<Sprite>(frame) : nullptr;
}

Ptr<Sprite> Sprite::fromFrameName(std::string_view name) {
    auto frame = SpriteFrameCache::shared().find(name);
    return frame ? make<Sprite>(frame) : nullptr;
}

void Sprite::setDisplayFrame(Ptr<SpriteFrame> newFrame, Ptr<SpriteFrame> frameAfterAnimation) {
    frame = std::move(newFrame);
    stillFrame = std::move(frameAfterAnimation);
    if (frame && getContentSize() != frame->getOriginalSize()) setContentSize(frame->getOriginalSize());
    updateImageRect();
}

void Sprite::setTextureRect(const Rect& rect) {
    if (frame)
        setDisplayFrame(kiv::util::make<SpriteFrame>(frame->getTexture(), rect, false, Point(), rect.size));
}

void Sprite::setFlipX(bool flipped) {
    flippedX = flipped;
    updateImageRect();
}

void Sprite::setFlipY(bool flipped) {
    flippedY = flipped;
    updateImageRect();
}

void Sprite::updateImageRect() {
    if (!frame) return;
    auto size = frame->getRect().size, whole = frame->getOriginalSize();
    auto offset = frame->getOffset();
    if (flippedX) offset.x = -offset.x;
    if (flippedY) offset.y = -offset.y;
    imageRectInNode = {
        {(whole.width - size.width) / 2 + offset.x, (whole.height - size.height) / 2 + offset.y}, size};

    auto corners = frame->getTextureCorners();
    for (std::size_t i = 0; i < corners.size(); ++i)
        textureCorners[i] = corners[i ^ std::size_t(flippedX) ^ (std::size_t(flippedY) << 1)];
}

void Sprite::draw(Renderer& renderer, const Affine& toScreen) {
    if (!frame || getOpacity() == 0) return;
    Texture* texture = frame->getTexture().get();
    if (!texture) return;
    // `pixelArea` is the number of screen pixels for each pixel of the image. If it is less than about half,
    // bilinear filtering skips pixels of the image, and anti-aliasing is necessary.
    const float scale = renderer.getScale();
    const float pixelArea = std::abs(toScreen.a * toScreen.d - toScreen.b * toScreen.c) * scale * scale;
    // Skips images smaller than a pixel, for example in closed popups, which are scaled to almost zero.
    if (pixelArea * imageRectInNode.size.width * imageRectInNode.size.height < 1) return;
    if (pixelArea < 0.4f) texture->enableMipmaps();

    // The other corners are computed by adding the transformed sides to the first corner.
    Point first = toScreen(imageRectInNode.origin);
    Point right = Point{toScreen.a, toScreen.b} * imageRectInNode.size.width;
    Point up = Point{toScreen.c, toScreen.d} * imageRectInNode.size.height;
    Color4 color(getColor(), getOpacity());
    auto& t = textureCorners;
    renderer.drawQuad({{first.x, first.y, t[0].x, t[0].y, color},
                       {first.x + right.x, first.y + right.y, t[1].x, t[1].y, color},
                       {first.x + up.x, first.y + up.y, t[2].x, t[2].y, color},
                       {first.x + right.x + up.x, first.y + right.y + up.y, t[3].x, t[3].y, color}},
                      texture, blend, getShaderProgram().get());
}

} // namespace engine
