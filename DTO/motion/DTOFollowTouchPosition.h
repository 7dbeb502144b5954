#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"

namespace pagemoor {

/// Moves the item when the reader touches a point where no item accepts the touch. Books use this for the
/// pupils of eyes, which then look at the finger.
///
/// The item must be in a container at the position of the eye. The position of the finger on the screen
/// decides the position of the item in the container: from (-12, -7) for the lower left corner of the screen
/// to about (31, 7) for the upper right corner.
class DTOFollowTouchPosition : public DTONotCollidesTouch {
    RECORD(DTOFollowTouchPosition, DTONotCollidesTouch, "Follow Touch Position")
    FIELD(float, LowXLimit, "Low X Limit") ///< -1 stands for no limit
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
};

} // namespace pagemoor
