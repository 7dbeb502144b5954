#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A sprite that rotates when the reader tilts the device, like a lamp on a chain. The page needs a "World
/// For Physics" with "Use Accelerometer" 1.
class DTOSpriteWithGravity : public DTOSprite {
    RECORD(DTOSpriteWithGravity, DTOSprite, "Sprite With Gravity")
    FIELD(float, MaxAngle, "Max Angle")
    NEEDS("Max Angle")
};

} // namespace pagemoor
