#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Compatibility: existing books contain records of this class. They have no effect.
class DTOPMCircularScroll : public DTOTouchMove {
    RECORD(DTOPMCircularScroll, DTOTouchMove, "PM Circular Scroll")
    FIELD(std::string, ScrollType, "Scroll Type", "Horizontal")
    FIELD(float, ContainerSize, "Container Size", 2048)
    FIELD(float, Damping, "Damping", 1.05f)
    FIELD(bool, InverseDirection, "Inverse Direction")
    FIELD(bool, Circulate, "Circulate")
    FIELD(bool, EnableInertia, "Enable Inertia", true)
};

} // namespace pagemoor
