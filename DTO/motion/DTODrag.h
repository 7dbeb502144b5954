#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

class DTODrag : public DTOTouchMove {
    RECORD(DTODrag, DTOTouchMove, "Drag")
    FIELD(bool, DoNotDragXAxis, "Do not drag X axis")
    FIELD(bool, DoNotDragYAxis, "Do not drag Y axis")
    FIELD(float, LowXLimit, "Low X Limit", -999999)
    FIELD(float, LowYLimit, "Low Y Limit", -999999)
    FIELD(float, HighXLimit, "High X Limit", 999999)
    FIELD(float, HighYLimit, "High Y Limit", 999999)
    /// The greatest distance from the position that the item had when the page opened.
    FIELD(float, RadiusLimit, "Radius Limit", 999999)

public:
    const char* getTypeDescription() const override { return "Drag"; }
};

} // namespace pagemoor
