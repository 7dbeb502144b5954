#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

class DTOScroll : public DTOTouchMove {
    RECORD(DTOScroll, DTOTouchMove, "Scroll")
};

} // namespace pagemoor
