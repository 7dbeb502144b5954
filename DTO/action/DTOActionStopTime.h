#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops the clock ("PMTime") that has this action.
class DTOActionStopTime : public DTOAction {
    RECORD(DTOActionStopTime, DTOAction, "Stop Time")
};

} // namespace pagemoor
