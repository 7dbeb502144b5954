#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionPauseAllActions : public DTOAction {
    RECORD(DTOActionPauseAllActions, DTOAction, "Action Pause All Actions")
};

} // namespace pagemoor
