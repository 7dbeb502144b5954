#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Creates a new sprite in a sprite factory.
class DTOActionNewSprite : public DTOAction {
    RECORD(DTOActionNewSprite, DTOAction, "New Sprite")
    OWNED(DTOSprite, DtoSpriteFactoryItem, "Sprite")
    NEEDS("Sprite")
};

} // namespace pagemoor
