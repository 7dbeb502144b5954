#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionTriggerCameraFrameTransition : public DTOAction {
    RECORD(DTOActionTriggerCameraFrameTransition, DTOAction, "Trigger Camera Frame Transition")
};

} // namespace pagemoor
