#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops the running actions of the item and of all items inside it. If this action has a "Delay To Run", its
/// own "Simultaneous Actions" are stopped too, because they start before the delay.
class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
