#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the items that were paused go on. Only the item that paused them can: the others are waiting.
class DTOActionResumeAllActions : public DTOAction {
    RECORD(DTOActionResumeAllActions, DTOAction, "Action Resume All Actions")
};

} // namespace pagemoor
