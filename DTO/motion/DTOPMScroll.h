#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Scrolls what is in the item, which then runs out slowly.
class DTOPMScroll : public DTOTouchMove {
    RECORD(DTOPMScroll, DTOTouchMove, "PMScroll")
    NEEDS("Horizontal Scroll", "Vertical Scroll")
    FIELD(bool, EnableInertia, "Enable Inertia", true)
    OWNED(DTOPMHorizontalScroll, DtoHorizontal, "Horizontal Scroll")
    OWNED(DTOPMVerticalScroll, DtoVertical, "Vertical Scroll")
};

} // namespace pagemoor
