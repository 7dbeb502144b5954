#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// The item is pulled back, and shot if that was nearly as far as its "Radius Limit". On its way it takes
/// no touch, and if a "Stop All Actions" stops it there, none until an "Activate".
class DTOCatapultShooting : public DTODrag {
    RECORD(DTOCatapultShooting, DTODrag, "Catapult Shooting")
    FIELD(Point, Direction, "Direction Vector", 999999, 999999) ///< in which it is pulled
    FIELD(float, Duration, "Duration", 3)
    FIELD(float, DegreesLimit, "Degrees Limit", 45)
    NEEDS("Radius Limit")

public:
    const char* getTypeDescription() const override { return "Catapult"; }
};

} // namespace pagemoor
