#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Scrolls a scroll container by the size of its visible part.
class DTOActionTranslateScroll : public DTOAction {
    RECORD(DTOActionTranslateScroll, DTOAction, "Translate Scroll")
    /// The direction in which the content moves. 1: left, 2: right, 3: down, 4: up.
    FIELD(int, Direction, "Direction", -1)
};

} // namespace pagemoor
