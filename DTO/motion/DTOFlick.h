#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// Lets the reader throw the item. The item needs a "Physics Body".
class DTOFlick : public DTODrag {
    RECORD(DTOFlick, DTODrag, "Flick")
    ACTION_ID(ActionAfterTouchEnded, "Action Id After Touch Ended")
    FIELD(bool, DisRotation, "Disable Rotation On Touch")
    FIELD(float, ImpulseScale, "Impulse Scale", 1)

public:
    const char* getTypeDescription() const override { return "Flick"; }
};

} // namespace pagemoor
