#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOFindingGameRegion : public DTOSprite {
    RECORD(DTOFindingGameRegion, DTOSprite, "Finding Region Game")
    FIELD(float, FlashlightRadius, "Flashlight Radius", 75) ///< how far the light is above its middle
};

} // namespace pagemoor
