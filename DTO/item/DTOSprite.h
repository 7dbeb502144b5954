#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A picture on the page.
class DTOSprite : public DTOPageItem {
    RECORD(DTOSprite, DTOPageItem, "Sprite")
    FIELD(bool, HasMutableTexture, "Has Mutable Texture")
    FIELD(bool, ExcludeFromSpritesheet, "Exclude From Spritesheet")
    FIELD(std::string, SoundFilePath, "Sound File Path") ///< without effect
    FIELD(std::string, ImagePath, "Image Path")
    FIELD(bool, IsLocalFile, "Is Local File")                 ///< without effect
    FIELD(int, NextActionForSequence, "Next Action Sequence") ///< without effect
    FIELD(int, NextActionForNextClick, "Next Click Action")   ///< without effect
    FIELD(bool, TransformIntoSquare, "Transform In Square")   ///< without effect

public:
    void calculateShape() override;
    /// In pixels; nothing when the picture cannot be read.
    kiv::math::Size getContentSize() const;
};

} // namespace pagemoor
