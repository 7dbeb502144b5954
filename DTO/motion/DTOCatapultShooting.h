#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// Lets the reader shoot the item like a stone from a catapult. The reader pulls the item back. When the
/// finger is lifted, the item flies in the opposite direction. If the item was pulled less than 90 % of its
/// "Radius Limit", it only returns to its position.
///
/// The flight ends about 1600 points from the lower left corner of the page, usually outside the screen. To
/// bring the item back, add a "Move To" action with "Run OnClick" 1 to the item. The touch that shoots the
/// item also starts this action, so its "Delay To Run" must be longer than the flight.
///
/// The item cannot be touched while it flies. If a "Stop All Actions" action stops the flight, the item
/// cannot be touched until an "Activate" action runs.
class DTOCatapultShooting : public DTODrag {
    RECORD(DTOCatapultShooting, DTODrag, "Catapult Shooting")
    /// The direction in which the reader can pull the item. The default allows all directions.
    FIELD(Point, Direction, "Direction Vector", 999999, 999999)
    FIELD(float, Duration, "Duration", 3)
    /// If there is a "Direction Vector", this value is the greatest angle between the vector and the movement
    /// of the finger. The item does not follow other movements.
    FIELD(float, DegreesLimit, "Degrees Limit", 45)
    NEEDS("Radius Limit")

public:
    const char* getTypeDescription() const override { return "Catapult"; }
};

} // namespace pagemoor
