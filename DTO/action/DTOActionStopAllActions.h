#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops the running actions of the item and of all items inside it. Then the "Simultaneous Actions" of this
/// action start. If this action has a "Delay To Run", they start before the delay. After the delay, they are
/// stopped too.
class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
