#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The lever of a "Gravity Controler", which turns gravity on and off.
class DTOGravityLever : public DTOSprite {
    RECORD(DTOGravityLever, DTOSprite, "Gravity Lever")
    FIELD(Point, NoGravityLeverPosition, "No Gravity Lever Position")
    FIELD(Point, WithGravityLeverPosition, "With Gravity Lever Position")
    FIELD(std::string, SoundTurnOn, "Sound Turn On")
    FIELD(std::string, SoundTurnOff, "Sound Turn Off")
};

} // namespace pagemoor
