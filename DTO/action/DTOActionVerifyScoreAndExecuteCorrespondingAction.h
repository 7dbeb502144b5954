#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionVerifyScoreAndExecuteCorrespondingAction : public DTOAction {
    RECORD(DTOActionVerifyScoreAndExecuteCorrespondingAction, DTOAction,
           "Action Verify Score And Execute Corresponding Action")
};

} // namespace pagemoor
