#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionNewSprite : public DTOAction {
    RECORD(DTOActionNewSprite, DTOAction, "New Sprite")
    OWNED(DTOSprite, DtoSpriteFactoryItem, "Sprite")
};

} // namespace pagemoor
