#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Runs one of two actions. The choice depends on the distance between the item and "Reference Point".
class DTOActionTriggerWithPosition : public DTOAction {
    RECORD(DTOActionTriggerWithPosition, DTOAction, "Trigger With Position")
    FIELD(Point, ReferencePoint, "Reference Point")
    FIELD(float, DistanceThreshold, "Distance Threshold")
    ID_OF(DTOAction, ActionWhenDistanceLower, "Action When Distance Lower")
    ID_OF(DTOAction, ActionWhenDistanceHigher, "Action When Distance Higher")
    /// The next two keys move "Reference Point" to the edge of the screen, in the same way as the keys
    /// "Bleeding Offset X" and "Bleeding Offset Y" move an item (see `DTOPageItem`).
    FIELD(float, BleedingX, "Percentual Bleeding On X")
    FIELD(float, BleedingY, "Percentual Bleeding On Y")
    NEEDS("Action When Distance Lower", "Action When Distance Higher")
};

} // namespace pagemoor
