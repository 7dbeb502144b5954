#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Gives the sprite another picture.
class DTOActionChangeBaseSprite : public DTOAction {
    RECORD(DTOActionChangeBaseSprite, DTOAction, "Change Base Sprite")
    FIELD(std::string, ImagePath, "New Image Path")
    NEEDS("New Image Path")
};

} // namespace pagemoor
