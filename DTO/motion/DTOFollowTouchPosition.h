#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"

namespace pagemoor {

/// The item goes to (-12, -7) for a touch at the lower left of the screen, to (12, 12) at the upper right.
class DTOFollowTouchPosition : public DTONotCollidesTouch {
    RECORD(DTOFollowTouchPosition, DTONotCollidesTouch, "Follow Touch Position")
    FIELD(float, LowXLimit, "Low X Limit") ///< -1 is none
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
};

} // namespace pagemoor
