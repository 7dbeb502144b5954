#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Compatibility: existing books contain this item. It behaves like an ordinary sprite, and its own keys have
/// no effect.
class DTOSpriteFollowPath : public DTOSprite {
    RECORD(DTOSpriteFollowPath, DTOSprite, "Sprite Follow Path")
    LIST(DTOPath, PathList, "Path List")
    FIELD(std::string, ActionAfterFinish, "Action After Finish")
};

} // namespace pagemoor
