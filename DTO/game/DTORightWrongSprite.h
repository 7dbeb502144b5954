#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTORightWrongSprite : public DTOSprite {
    RECORD(DTORightWrongSprite, DTOSprite, "Right Wrong Sprite")
    LIST(DTORightWrongSprite, RightWrongSpriteList, "RightWrong Sprite List")
};

} // namespace pagemoor
