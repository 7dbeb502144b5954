#pragma once

#include "DTO/item/DTOPageItemBehavior.h"

namespace pagemoor {

/// Compatibility: existing books contain records of this class. They have no effect.
class DTOGamepadControlled : public DTOPageItemBehavior {
    RECORD(DTOGamepadControlled, DTOPageItemBehavior, "Gamepad Controlled")
    FIELD(int, ControlType, "Control Type")
    FIELD(int, AngleControlType, "Angle Control Type")
    FIELD(bool, InitialEnable, "Initial Enabled State", true)
    FIELD(float, Acceleration, "Acceleration")
    FIELD(float, Deceleration, "Deceleration")
    FIELD(float, MaxSpeed, "Max Speed")
};

} // namespace pagemoor
