#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOSprite : public DTOPageItem {
    RECORD(DTOSprite, DTOPageItem, "Sprite")
    FIELD(bool, HasMutableTexture, "Has Mutable Texture")
    FIELD(bool, ExcludeFromSpritesheet, "Exclude From Spritesheet")
    FIELD(std::string, SoundFilePath, "Sound File Path")
    FIELD(std::string, ImagePath, "Image Path")
    FIELD(bool, IsLocalFile, "Is Local File")
    FIELD(int, NextActionForSequence, "Next Action Sequence")
    FIELD(int, NextActionForNextClick, "Next Click Action")
    FIELD(bool, TransformIntoSquare, "Transform In Square")
};

} // namespace pagemoor
