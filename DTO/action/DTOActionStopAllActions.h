#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops the running actions of the item and of all items inside it. The "Simultaneous Actions" of this
/// action are not stopped, unless it has a "Delay To Run".
class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
