#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Lets the reader scroll the items in a "PM Scroll Container". With "Enable Inertia", the items continue to
/// move when the finger is lifted.
class DTOPMScroll : public DTOTouchMove {
    RECORD(DTOPMScroll, DTOTouchMove, "PMScroll")
    NEEDS("Horizontal Scroll", "Vertical Scroll")
    FIELD(bool, EnableInertia, "Enable Inertia", true)
    OWNED(DTOPMHorizontalScroll, DtoHorizontal, "Horizontal Scroll")
    OWNED(DTOPMVerticalScroll, DtoVertical, "Vertical Scroll")
};

} // namespace pagemoor
