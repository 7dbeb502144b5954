#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionVerifyScoreAndExecuteCorrespondingAction : public DTOAction {
    RECORD(DTOActionVerifyScoreAndExecuteCorrespondingAction, DTOAction,
           "Action Verify Score And Execute Corresponding Action")
};

} // namespace pagemoor
