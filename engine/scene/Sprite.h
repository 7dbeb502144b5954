#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"
#include "engine/scene/SpriteFrame.h"

namespace engine {

/// A node that shows an image. Its content size is the size of the image, and its anchor point is the centre.
/// Consecutive sprites with the same texture are usually drawn in one call.
class Sprite : public Node {
public:
    /// Creates a sprite without an image.
    Sprite();
    explicit Sprite(Ptr<SpriteFrame> frame);
    explicit Sprite(Ptr<Texture> texture);
    // --- Return null if the image does not exist
    static Ptr<Sprite> fromFile(std::string_view path);
    static Ptr<Sprite> fromFrameName(std::string_view name);

    /// Shows another image and takes over its size. If `newFrame` is null, the sprite shows nothing and keeps
    /// its size. An animation calls this function for each of its images. `frameAfterAnimation` is then the
    /// image that the sprite will show after the animation.
    void setDisplayFrame(Ptr<SpriteFrame> newFrame, Ptr<SpriteFrame> frameAfterAnimation);
    void setDisplayFrame(const Ptr<SpriteFrame>& newFrame) { setDisplayFrame(newFrame, newFrame); }
    const Ptr<SpriteFrame>& getDisplayFrame() const { return frame; }
    /// Returns the image that the sprite shows when no animation is running.
    const Ptr<SpriteFrame>& getStillFrame() const { return stillFrame; }
    /// Returns null if the sprite has no image.
    Texture* getTexture() const { return frame ? frame->getTexture().get() : nullptr; }
    /// Shows a part of the texture, in pixels from its top left corner.
    void setTextureRect(const Rect& rect);

    bool isFlipX() const { return flippedX; }
    void setFlipX(bool flipped);
    void setFlipY(bool flipped);

    void setBlend(Blend b) { blend = b; }

    void draw(Renderer& renderer, const Affine& toScreen) override;

private:
    void updateImageRect();

    Ptr<SpriteFrame> frame, stillFrame;
    Rect imageRectInNode; ///< the rectangle of the image without its transparent margins, after flipping
    /// The texture coordinates of the corners, in the order of `SpriteFrame::getTextureCorners`, after
    /// flipping.
    std::array<Point, 4> textureCorners;
    bool flippedX = false, flippedY = false;
    Blend blend = Blend::Premultiplied;
};

} // namespace engine
