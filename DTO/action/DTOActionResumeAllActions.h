#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the items that were paused go on.
class DTOActionResumeAllActions : public DTOAction {
    RECORD(DTOActionResumeAllActions, DTOAction, "Action Resume All Actions")
};

} // namespace pagemoor
