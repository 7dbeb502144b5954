#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionRunActionOnOldestChild : public DTOAction {
    RECORD(DTOActionRunActionOnOldestChild, DTOAction, "Run Action On Oldest Child")
    FIELD(std::string, ActionToRun, "Action To Run")
};

} // namespace pagemoor
