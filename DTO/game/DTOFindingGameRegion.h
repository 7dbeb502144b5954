#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The lens of a finding game.
class DTOFindingGameRegion : public DTOSprite {
    RECORD(DTOFindingGameRegion, DTOSprite, "Finding Region Game")
    /// The vertical distance from the position of the lens to the centre of its light.
    FIELD(float, FlashlightRadius, "Flashlight Radius", 75)
};

} // namespace pagemoor
