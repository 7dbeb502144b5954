#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops whatever the item, and all in it, is doing.
class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
