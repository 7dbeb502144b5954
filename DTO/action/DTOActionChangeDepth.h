#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Changes the depth of the item, which decides whether it is drawn in front of other items or behind them.
class DTOActionChangeDepth : public DTOAction {
    RECORD(DTOActionChangeDepth, DTOAction, "Change Depth")
    FIELD(int, Depth, "Depth")
    FIELD(std::string, FatherId, "Father Id") ///< without effect
};

} // namespace pagemoor
