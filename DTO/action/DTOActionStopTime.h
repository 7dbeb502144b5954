#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStopTime : public DTOAction {
    RECORD(DTOActionStopTime, DTOAction, "Stop Time")
};

} // namespace pagemoor
