#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// The base class of actions that can succeed or fail. Each result starts its own list of actions.
class DTOActionWithCondition : public DTOAction {
    RECORD(DTOActionWithCondition, DTOAction, "Action With Condition")
    ACTION_IDS(ActionsOnSuccess, "On Success Actions")
    ACTION_IDS(ActionsOnFailure, "On Failure Actions")
    /// The delay in seconds before an error message appears. Decimal places are ignored, so the default is a
    /// delay of 1 second. "On Failure Actions" run without a delay.
    FIELD(float, DelayToExecuteActionOnFail, "Delay To Execute Action On Fail", 1.3f)
};

} // namespace pagemoor
