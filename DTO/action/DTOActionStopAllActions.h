#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStopAllActions : public DTOAction {
    RECORD(DTOActionStopAllActions, DTOAction, "Stop All Actions")
};

} // namespace pagemoor
