#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The image on which the reader draws.
class DTOColorByLineRegion : public DTOSprite {
    RECORD(DTOColorByLineRegion, DTOSprite, "Color Region")
};

} // namespace pagemoor
