#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Compatibility: existing books contain this item. It is invisible, and its own keys have no effect.
class DTOGamepad : public DTOPageItem {
    RECORD(DTOGamepad, DTOPageItem, "Gamepad")
    FIELD(std::string, CenterSprite, "Center Sprite")
    FIELD(std::string, AreaSprite, "Area Sprite")
    FIELD(std::string, StickSprite, "Stick Sprite")
    FIELD(float, Radius, "Radius", 100)
};

} // namespace pagemoor
