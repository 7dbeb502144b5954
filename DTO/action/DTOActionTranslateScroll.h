#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionTranslateScroll : public DTOAction {
    RECORD(DTOActionTranslateScroll, DTOAction, "Translate Scroll")
    FIELD(int, Direction, "Direction", -1)
};

} // namespace pagemoor
