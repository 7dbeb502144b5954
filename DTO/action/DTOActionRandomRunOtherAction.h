#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Runs one of its actions, each once before any comes again, as long as the app runs.
class DTOActionRandomRunOtherAction : public DTOAction {
    RECORD(DTOActionRandomRunOtherAction, DTOAction, "Random Run Other Action")
    ACTION_IDS(RandomActions, "Random Actions To Run")
    NEEDS("Random Actions To Run")
};

} // namespace pagemoor
