#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// An area of a picture. It gets the colour of the chosen pencil when the reader touches it.
class DTOArea : public DTOSprite {
    RECORD(DTOArea, DTOSprite, "Color Area")
    FIELD(Color4, DefaultColor, "Default Color")
};

} // namespace pagemoor
