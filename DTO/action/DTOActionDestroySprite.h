#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Removes a sprite that a "Sprite Factory" item has created.
class DTOActionDestroySprite : public DTOAction {
    RECORD(DTOActionDestroySprite, DTOAction, "Destroy Sprite")
    FIELD(float, DestroySpriteDelay, "Destroy Sprite Delay", 0.1f)
    /// An animation that is shown before the sprite disappears. Only the insects of a "Bug Killing Game"
    /// show it.
    OWNED(DTOActionAnimation, DtoDestroyAction, "Destroy Action")
};

} // namespace pagemoor
