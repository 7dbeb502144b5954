#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops the running actions of the item and of all items inside it. Actions that this action starts are not
/// stopped.
class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
