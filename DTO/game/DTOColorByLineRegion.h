#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOColorByLineRegion : public DTOSprite {
    RECORD(DTOColorByLineRegion, DTOSprite, "Color Region")
};

} // namespace pagemoor
