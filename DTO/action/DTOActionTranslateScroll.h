#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves a scroll container by one of its pages.
class DTOActionTranslateScroll : public DTOAction {
    RECORD(DTOActionTranslateScroll, DTOAction, "Translate Scroll")
    FIELD(int, Direction, "Direction", -1)
};

} // namespace pagemoor
