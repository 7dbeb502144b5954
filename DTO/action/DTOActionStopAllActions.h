#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops the running actions of the item and of all items inside it. If this action has a "Delay To Run", its
/// own "Simultaneous Actions" are stopped too, because they start before the delay. A tap does not start a
/// stopped action again, until another action has started it.
class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
