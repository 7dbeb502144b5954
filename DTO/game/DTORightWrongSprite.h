#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A right or wrong picture. If it has a "RightWrong Sprite List", the reader must touch a sprite of this
/// list instead of the picture.
class DTORightWrongSprite : public DTOSprite {
    RECORD(DTORightWrongSprite, DTOSprite, "Right Wrong Sprite")
    LIST(DTORightWrongSprite, RightWrongSpriteList, "RightWrong Sprite List")
};

} // namespace pagemoor
