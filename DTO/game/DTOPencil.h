/*
 * A sprite that also carries a colour, and that can be created from an existing sprite.
 */
#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOPencil : public DTOSprite {
    RECORD(DTOPencil, DTOSprite, "Pencil")
    FIELD(Color4, PencilColor, "Color")

public:
    DTOPencil() = default;
    explicit DTOPencil(const DTOSprite& sprite);
};

} // namespace pagemoor
