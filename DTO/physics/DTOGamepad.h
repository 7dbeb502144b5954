#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOGamepad : public DTOPageItem {
    RECORD(DTOGamepad, DTOPageItem, "Gamepad")
    FIELD(std::string, CenterSprite, "Center Sprite")
    FIELD(std::string, AreaSprite, "Area Sprite")
    FIELD(std::string, StickSprite, "Stick Sprite")
    FIELD(float, Radius, "Radius", 100)
};

} // namespace pagemoor
