#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// An item that becomes smaller while it is dragged towards its "Right Position".
class DTODragWithScale : public DTODrag {
    RECORD(DTODragWithScale, DTODrag, "Drag With Scale")
    FIELD(float, DtoScaleMin, "Scale Min", 0.5f)
    FIELD(float, RightPositionX, "Right Position X")
    FIELD(float, RightPositionY, "Right Position Y")

public:
    const char* getTypeDescription() const override { return "Drag with Scale"; }
};

} // namespace pagemoor
