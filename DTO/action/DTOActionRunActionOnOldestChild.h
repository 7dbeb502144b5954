#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Runs an action on the oldest sprite that a "Sprite Factory" item has created.
class DTOActionRunActionOnOldestChild : public DTOAction {
    RECORD(DTOActionRunActionOnOldestChild, DTOAction, "Run Action On Oldest Child")
    ID_OF(DTOAction, ActionToRun, "Action To Run")
    NEEDS("Action To Run")
};

} // namespace pagemoor
