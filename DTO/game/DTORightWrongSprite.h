#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A right or wrong picture. If other sprites are inside the picture ("RightWrong Sprite List"), only touches
/// of these sprites count. Give these sprites a greater "Depth" than the picture. Their own positions have no
/// effect.
class DTORightWrongSprite : public DTOSprite {
    RECORD(DTORightWrongSprite, DTOSprite, "Right Wrong Sprite")
    LIST(DTORightWrongSprite, RightWrongSpriteList, "RightWrong Sprite List")
};

} // namespace pagemoor
