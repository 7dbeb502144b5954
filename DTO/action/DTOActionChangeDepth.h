#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Draws the item in front of others, or behind them.
class DTOActionChangeDepth : public DTOAction {
    RECORD(DTOActionChangeDepth, DTOAction, "Change Depth")
    FIELD(int, Depth, "Depth")
    ID_OF(DTOPageItem, FatherId, "Father Id")
};

} // namespace pagemoor
