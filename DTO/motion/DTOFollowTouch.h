#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

class DTOFollowTouch : public DTODrag {
    RECORD(DTOFollowTouch, DTODrag, "Follow Touch")
};

} // namespace pagemoor
