#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The lens of a finding game.
class DTOFindingGameRegion : public DTOSprite {
    RECORD(DTOFindingGameRegion, DTOSprite, "Finding Region Game")
    /// The lens finds targets in a circle above its position. This value is the distance from the position up
    /// to the centre of the circle.
    FIELD(float, FlashlightRadius, "Flashlight Radius", 75)
};

} // namespace pagemoor
