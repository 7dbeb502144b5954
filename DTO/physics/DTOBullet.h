#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Compatibility: existing books contain this item. It behaves like an ordinary sprite, and its own keys have
/// no effect.
class DTOBullet : public DTOSprite {
    RECORD(DTOBullet, DTOSprite, "Bullet")
    ID_OF(DTOPageItem, ReferenceItemId, "Reference Page Item Id")
    FIELD(float, Speed, "Speed", 1)
    FIELD(bool, DestroyWhenOutsideScreen, "Destroy When Outside Screen", true)
    FIELD(float, PositionOffset, "Position Offset")
};

} // namespace pagemoor
