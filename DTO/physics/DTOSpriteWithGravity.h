#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A sprite that leans with the device, on a page with a "World For Physics".
class DTOSpriteWithGravity : public DTOSprite {
    RECORD(DTOSpriteWithGravity, DTOSprite, "Sprite With Gravity")
    FIELD(float, MaxAngle, "Max Angle")
    NEEDS("Max Angle")
};

} // namespace pagemoor
