#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves the item to the point at which the reader last touched another item.
class DTOActionMoveFromTouchableArea : public DTOAction {
    RECORD(DTOActionMoveFromTouchableArea, DTOAction, "Move From Touchable Area")
    FIELD(float, Duration, "Duration", 0.5f)
    ID_OF(DTOPageItem, AreaId, "Touchable Area Id")
    NEEDS("Touchable Area Id")
};

} // namespace pagemoor
