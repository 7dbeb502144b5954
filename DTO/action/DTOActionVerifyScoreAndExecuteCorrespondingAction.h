#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionVerifyScoreAndExecuteCorrespondingAction : public DTOAction {
    RECORD(DTOActionVerifyScoreAndExecuteCorrespondingAction, DTOAction,
           "Action Verify Score And Execute Corresponding Action")
};

} // namespace pagemoor
