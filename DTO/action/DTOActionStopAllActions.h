#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops the running actions of the item and of all items inside it. The "Simultaneous Actions" of this
/// action start afterwards, and are not stopped. But if this action has a "Delay To Run", they start before
/// the delay, and are stopped after it.
class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
