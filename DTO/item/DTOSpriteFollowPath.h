#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOSpriteFollowPath : public DTOSprite {
    RECORD(DTOSpriteFollowPath, DTOSprite, "Sprite Follow Path")
    LIST(DTOPath, PathList, "Path List")
    FIELD(std::string, ActionAfterFinish, "Action After Finish")
};

} // namespace pagemoor
