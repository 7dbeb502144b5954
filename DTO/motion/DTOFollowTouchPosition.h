#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"

namespace pagemoor {

/// Moves the item when the reader touches a point where no item accepts the touch. Books use this for the
/// pupils of eyes, which then look at the finger. This only works for items directly on the page.
///
/// The item must be in a container at the position of the eye. The position of the item in this container
/// depends on the position of the finger:
/// * x is between -12 (finger on the left) and 31 (finger on the right).
/// * y is between -7 (finger at the bottom) and about 7 (finger at the top).
///
/// The four limits restrict x and y, so that the pupil stays inside the eye.
class DTOFollowTouchPosition : public DTONotCollidesTouch {
    RECORD(DTOFollowTouchPosition, DTONotCollidesTouch, "Follow Touch Position")
    FIELD(float, LowXLimit, "Low X Limit") ///< -1 stands for no limit
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
};

} // namespace pagemoor
