#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Runs one of several actions, which is chosen at random. No action is chosen again before all others have
/// run. The chosen actions are remembered until the app is closed.
class DTOActionRandomRunOtherAction : public DTOAction {
    RECORD(DTOActionRandomRunOtherAction, DTOAction, "Random Run Other Action")
    ACTION_IDS(RandomActions, "Random Actions To Run")
    NEEDS("Random Actions To Run")
};

} // namespace pagemoor
