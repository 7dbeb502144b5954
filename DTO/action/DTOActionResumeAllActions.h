#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the items that were paused go on. An item that is paused itself can do so too.
class DTOActionResumeAllActions : public DTOAction {
    RECORD(DTOActionResumeAllActions, DTOAction, "Action Resume All Actions")
};

} // namespace pagemoor
