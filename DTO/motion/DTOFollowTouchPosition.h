#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"

namespace pagemoor {

/// The item goes to wherever the page is touched.
class DTOFollowTouchPosition : public DTONotCollidesTouch {
    RECORD(DTOFollowTouchPosition, DTONotCollidesTouch, "Follow Touch Position")
    FIELD(float, LowXLimit, "Low X Limit")
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
};

} // namespace pagemoor
