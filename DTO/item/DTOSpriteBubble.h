#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A bubble that grows and then floats away. It needs a body in "Behavior", and must be created by a "New
/// Sprite" action.
class DTOSpriteBubble : public DTOSprite {
    RECORD(DTOSpriteBubble, DTOSprite, "Sprite Bubble")
    FIELD(float, InitialForceX, "Initial Force X")
    FIELD(float, InitialForceY, "Initial Force Y")
    FIELD(int, GrowingMoveByX, "Growing Move By X")
    FIELD(int, GrowingMoveByY, "Growing Move By Y")
    FIELD(std::string, DestroyImage, "Destroy Image")
    /// The bubble appears at the position of this item on the screen, plus the position of the "Sprite
    /// Factory". It does not follow the item later.
    ID_OF(DTOPageItem, ReferenceItemId, "Reference Item Id")
};

} // namespace pagemoor
