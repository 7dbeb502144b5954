#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStartTime : public DTOAction {
    RECORD(DTOActionStartTime, DTOAction, "Start Time")
};

} // namespace pagemoor
