#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Draws the item in front of others, or behind them.
class DTOActionChangeDepth : public DTOAction {
    RECORD(DTOActionChangeDepth, DTOAction, "Change Depth")
    FIELD(int, Depth, "Depth")
    FIELD(std::string, FatherId, "Father Id")
};

} // namespace pagemoor
