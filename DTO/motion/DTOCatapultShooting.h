#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// The item is pulled back and shot.
class DTOCatapultShooting : public DTODrag {
    RECORD(DTOCatapultShooting, DTODrag, "Catapult Shooting")
    FIELD(Point, Direction, "Direction Vector", 999999, 999999)
    FIELD(float, Duration, "Duration", 3)
    FIELD(float, DegreesLimit, "Degrees Limit", 45)

public:
    const char* getTypeDescription() const override { return "Catapult"; }
};

} // namespace pagemoor
