#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A sprite that leans with the device.
class DTOSpriteWithGravity : public DTOSprite {
    RECORD(DTOSpriteWithGravity, DTOSprite, "Sprite With Gravity")
    FIELD(float, MaxAngle, "Max Angle")
};

} // namespace pagemoor
