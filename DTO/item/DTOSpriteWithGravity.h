/*
 * Adds one key of its own, "Max Angle", to an ordinary sprite.
 */
#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOSpriteWithGravity : public DTOSprite {
    RECORD(DTOSpriteWithGravity, DTOSprite, "Sprite With Gravity")
    FIELD(float, MaxAngle, "Max Angle")
};

} // namespace pagemoor
