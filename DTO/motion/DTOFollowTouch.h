#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// An ordinary drag under another name.
class DTOFollowTouch : public DTODrag {
    RECORD(DTOFollowTouch, DTODrag, "Follow Touch")
};

} // namespace pagemoor
