#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTONumberColorPencil : public DTOPageItem {
    RECORD(DTONumberColorPencil, DTOPageItem, "Number Color")
    OWNED(DTOSprite, Sprite, "Sprite")
    OWNED(DTOSprite, SpriteHighlight, "Sprite Highlight")
    FIELD(Color3, PencilColor, "Pencil Color")
};

} // namespace pagemoor
