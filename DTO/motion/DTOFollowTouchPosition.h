#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"

namespace pagemoor {

/// Moves the item when the reader touches a point where no item accepts the touch. Books use this for the
/// pupils of eyes, which then look at the finger.
///
/// The item must be in a container at the position of the eye. If the reader touches the lower left corner of
/// the screen, the item moves to (-12, -7) in this container. For the upper right corner, the item moves to
/// about (31, 7).
class DTOFollowTouchPosition : public DTONotCollidesTouch {
    RECORD(DTOFollowTouchPosition, DTONotCollidesTouch, "Follow Touch Position")
    FIELD(float, LowXLimit, "Low X Limit") ///< -1 stands for no limit
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
};

} // namespace pagemoor
