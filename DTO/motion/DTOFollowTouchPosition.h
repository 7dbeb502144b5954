#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"

namespace pagemoor {

/// Moves the item a few points towards a touch that no item accepts. Books use this for the pupils of eyes. A
/// touch at the lower left corner of the screen moves the item to (-12, -7), a touch at the upper right
/// corner to (31, 7).
class DTOFollowTouchPosition : public DTONotCollidesTouch {
    RECORD(DTOFollowTouchPosition, DTONotCollidesTouch, "Follow Touch Position")
    FIELD(float, LowXLimit, "Low X Limit") ///< -1 stands for no limit
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
};

} // namespace pagemoor
