#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOSpriteAnchorPoint : public DTOSprite {
    RECORD(DTOSpriteAnchorPoint, DTOSprite, "Sprite Anchor Point")
};

} // namespace pagemoor
