#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Lets the reader scroll an "Item Scroll Container" or its scroll bar.
class DTOScroll : public DTOTouchMove {
    RECORD(DTOScroll, DTOTouchMove, "Scroll")
};

} // namespace pagemoor
