#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// Lets the reader drag the item, which becomes smaller on the way to its "Right Position". This only works
/// if the "Right Position" is to the right of the item. The item's own scale is ignored.
class DTODragWithScale : public DTODrag {
    RECORD(DTODragWithScale, DTODrag, "Drag With Scale")
    FIELD(float, DtoScaleMin, "Scale Min", 0.5f)
    FIELD(float, RightPositionX, "Right Position X")
    FIELD(float, RightPositionY, "Right Position Y")

public:
    const char* getTypeDescription() const override { return "Drag with Scale"; }
};

} // namespace pagemoor
