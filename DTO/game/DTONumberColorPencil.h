#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A number that stands for a colour. When the reader touches the number, the game paints with this colour.
class DTONumberColorPencil : public DTOPageItem {
    RECORD(DTONumberColorPencil, DTOPageItem, "Number Color")
    OWNED(DTOSprite, Sprite, "Sprite")
    OWNED(DTOSprite, SpriteHighlight, "Sprite Highlight")
    FIELD(Color3, PencilColor, "Pencil Color")
};

} // namespace pagemoor
