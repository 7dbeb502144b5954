#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Starts the clock ("PMTime") that has this action. The clock always begins again from its start.
class DTOActionStartTime : public DTOAction {
    RECORD(DTOActionStartTime, DTOAction, "Start Time")
};

} // namespace pagemoor
