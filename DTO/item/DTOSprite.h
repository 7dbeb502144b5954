#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An image on the page.
class DTOSprite : public DTOPageItem {
    RECORD(DTOSprite, DTOPageItem, "Sprite")
    /// Must be 1 if the reader can paint on the image.
    FIELD(bool, HasMutableTexture, "Has Mutable Texture")
    FIELD(bool, ExcludeFromSpritesheet, "Exclude From Spritesheet")
    FIELD(std::string, SoundFilePath, "Sound File Path") ///< without effect
    FIELD(std::string, ImagePath, "Image Path")
    FIELD(bool, IsLocalFile, "Is Local File")                 ///< without effect
    FIELD(int, NextActionForSequence, "Next Action Sequence") ///< without effect
    FIELD(int, NextActionForNextClick, "Next Click Action")   ///< without effect
    FIELD(bool, TransformIntoSquare, "Transform In Square")   ///< without effect

public:
    bool hasAnchorPoint() const override { return true; }
    void calculateShape() override;
    /// Returns the size of the image in pixels, or an empty size if the image cannot be read.
    kiv::math::Size getContentSize() const;
};

} // namespace pagemoor
