#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops whatever the item, and all in it, is doing. What starts with it or follows it goes on.
class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
