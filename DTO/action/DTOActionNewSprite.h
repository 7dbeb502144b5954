#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Creates a sprite in a "Sprite Factory" item.
class DTOActionNewSprite : public DTOAction {
    RECORD(DTOActionNewSprite, DTOAction, "New Sprite")
    OWNED(DTOSprite, DtoSpriteFactoryItem, "Sprite")
    NEEDS("Sprite")
};

} // namespace pagemoor
