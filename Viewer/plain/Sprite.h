#pragma once

#include "DTO/item/DTOSprite.h"
#include "Viewer/item/PageItem.h"
#include "engine/picture/MutableTexture.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A picture on the page: from a loaded sheet when one has it, else from a file of the book. Actions on the
/// item run on the picture, which lies with its corner on the item's origin.
class Sprite : public PageItem {
public:
    Sprite(Page& page, Ptr<DTOSprite> dto);
    /// With a picture that the app chose, and not the book.
    Sprite(Page& page, Ptr<DTOSprite> dto, Ptr<engine::Sprite> image);
    ~Sprite() override;

    /// Null when the picture could not be found.
    engine::Sprite* getBaseImage() const { return baseImage.get(); }
    void changeSprite(const std::string& imageName);
    void setDisplayFrame(Ptr<engine::SpriteFrame> frame);
    /// For painting; null unless the description asks for it.
    const Ptr<engine::MutableTexture>& getMutableTexture();
    engine::Texture* getTexture() const;
    void setAntiAliasTexture();
    /// In whole points, unscaled.
    int getWidth() const;
    int getHeight() const;
    void setSpriteScale(float scale);
    /// Tells the outline what scale the item is going to have.
    void setScaleShape(float x, float y);

    Looks getLooks() override { return {baseImage.get()}; }

protected:
    /// Puts a new picture where the old one was.
    void showBaseImage(Ptr<engine::Sprite> image);

private:
    void showFirstImage(Ptr<engine::Sprite> image);

    Ptr<engine::Sprite> baseImage;
    Ptr<engine::MutableTexture> mutableTexture; ///< null until somebody paints
};

} // namespace pagemoor
