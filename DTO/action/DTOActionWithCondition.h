#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Base of what succeeds or fails, with actions for either.
class DTOActionWithCondition : public DTOAction {
    RECORD(DTOActionWithCondition, DTOAction, "Action With Condition")
    ACTION_IDS(ActionsOnSuccess, "On Success Actions")
    ACTION_IDS(ActionsOnFailure, "On Failure Actions")
    FIELD(float, DelayToExecuteActionOnFail, "Delay To Execute Action On Fail", 1.3f)
};

} // namespace pagemoor
