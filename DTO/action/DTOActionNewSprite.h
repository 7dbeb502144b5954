#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets a sprite factory make one more sprite.
class DTOActionNewSprite : public DTOAction {
    RECORD(DTOActionNewSprite, DTOAction, "New Sprite")
    OWNED(DTOSprite, DtoSpriteFactoryItem, "Sprite")
    NEEDS("Sprite")
};

} // namespace pagemoor
