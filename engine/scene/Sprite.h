#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"
#include "engine/scene/SpriteFrame.h"

namespace engine {

/// A node that shows a picture. Its content size is that of the whole picture, its anchor the middle. Sprites
/// of one texture that follow each other are drawn in one call.
class Sprite : public Node {
public:
    /// Without a picture until `setDisplayFrame`.
    Sprite();
    explicit Sprite(Ptr<SpriteFrame> frame);
    explicit Sprite(Ptr<Texture> texture);
    // --- Null when there is no such picture
    static Ptr<Sprite> fromFile(std::string_view path);
    static Ptr<Sprite> fromFrameName(std::string_view name);

    /// Shows another picture and takes its size. Null shows none and keeps the size. An animation says which
    /// picture it will bring back.
    void setDisplayFrame(Ptr<SpriteFrame> frame, Ptr<SpriteFrame> afterwards);
    void setDisplayFrame(const Ptr<SpriteFrame>& frame) { setDisplayFrame(frame, frame); }
    const Ptr<SpriteFrame>& getDisplayFrame() const { return frame; }
    /// What the sprite shows when no animation plays.
    const Ptr<SpriteFrame>& getStillFrame() const { return still; }
    /// Null without a picture.
    Texture* getTexture() const { return frame ? frame->getTexture().get() : nullptr; }
    /// Shows a part of the texture, in pixels from its top left.
    void setTextureRect(const Rect& rect);

    bool isFlipX() const { return flippedX; }
    void setFlipX(bool flipped);
    void setFlipY(bool flipped);

    void setBlend(Blend b) { blend = b; }

    void draw(Renderer& renderer, const Affine& toScreen) override;

private:
    void updatePicture();

    Ptr<SpriteFrame> frame, still;
    Rect picture; ///< where the shown part lies, its empty margins left out and flips counted
    std::array<Point, 4> textureCorners; ///< as `SpriteFrame` has them, flipped
    bool flippedX = false, flippedY = false;
    Blend blend = Blend::Premultiplied;
};

} // namespace engine
