#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// Another name for "Drag" in book files. Both have the same effect.
class DTOFollowTouch : public DTODrag {
    RECORD(DTOFollowTouch, DTODrag, "Follow Touch")
};

} // namespace pagemoor
