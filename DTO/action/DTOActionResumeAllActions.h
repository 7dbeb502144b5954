#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionResumeAllActions : public DTOAction {
    RECORD(DTOActionResumeAllActions, DTOAction, "Action Resume All Actions")
};

} // namespace pagemoor
