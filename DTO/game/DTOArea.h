#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOArea : public DTOSprite {
    RECORD(DTOArea, DTOSprite, "Color Area")
    FIELD(Color4, DefaultColor, "Default Color")
};

} // namespace pagemoor
