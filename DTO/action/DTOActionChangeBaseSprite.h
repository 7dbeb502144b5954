#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Replaces the image of a sprite. The area that reacts to touches keeps its old size. To adapt it, run a
/// "Change Shape" action afterwards.
class DTOActionChangeBaseSprite : public DTOAction {
    RECORD(DTOActionChangeBaseSprite, DTOAction, "Change Base Sprite")
    FIELD(std::string, ImagePath, "New Image Path")
    NEEDS("New Image Path")
};

} // namespace pagemoor
