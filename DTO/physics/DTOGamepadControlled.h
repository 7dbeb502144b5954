#pragma once

#include "DTO/item/DTOPageItemBehavior.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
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
