#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Replaces the image of a sprite.
class DTOActionChangeBaseSprite : public DTOAction {
    RECORD(DTOActionChangeBaseSprite, DTOAction, "Change Base Sprite")
    FIELD(std::string, ImagePath, "New Image Path")
    NEEDS("New Image Path")
};

} // namespace pagemoor
