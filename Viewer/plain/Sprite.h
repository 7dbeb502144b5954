#pragma once

#include "DTO/item/DTOSprite.h"
#include "Viewer/item/PageItem.h"
#include "engine/picture/MutableTexture.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// An image on the page. It comes from a loaded sprite sheet, or from a file of the book. Actions such as
/// fades run on the image node inside the item.
class Sprite : public PageItem {
public:
    Sprite(Page& page, Ptr<DTOSprite> record);
    /// Creates a sprite with an image that does not come from the record.
    Sprite(Page& page, Ptr<DTOSprite> record, Ptr<engine::Sprite> image);
    ~Sprite() override;

    /// Returns null if the image was not found.
    engine::Sprite* getImageNode() const { return imageNode.get(); }
    void changeSprite(const std::string& imageName);
    void setDisplayFrame(Ptr<engine::SpriteFrame> frame);
    /// Returns a texture that the reader can paint on, or null if "Has Mutable Texture" is 0.
    const Ptr<engine::MutableTexture>& getMutableTexture();
    engine::Texture* getTexture() const;
    void setAntiAliasTexture();
    /// Returns the width of the image in whole points, without the scale of the item.
    int getWidth() const;
    int getHeight() const;
    void setSpriteScale(float scale); ///< scales the item and its touch area
    /// Adapts the touch area to a scale that the item will have at the end of an animation.
    void setScaleShape(float x, float y);

    DrawnNodes getDrawnNodes() override { return {imageNode.get()}; }

protected:
    /// Shows another image. If the item has no image yet, this becomes its first one.
    void showImage(Ptr<engine::Sprite> image);

private:
    void showInitialImage(Ptr<engine::Sprite> image);
    /// Stops the actions of the image that never end, for example a blinking animation.
    void stopEndlessImageActions();

    Ptr<engine::Sprite> imageNode;
    Ptr<engine::MutableTexture> mutableTexture; ///< null until `getMutableTexture` is called
};

} // namespace pagemoor
