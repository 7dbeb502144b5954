#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOSpriteFollowPath : public DTOSprite {
    RECORD(DTOSpriteFollowPath, DTOSprite, "Sprite Follow Path")
    LIST(DTOPath, PathList, "Path List")
    FIELD(std::string, ActionAfterFinish, "Action After Finish")
};

} // namespace pagemoor
