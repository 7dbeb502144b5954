#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Sends the camera to its next frame.
class DTOActionTriggerCameraFrameTransition : public DTOAction {
    RECORD(DTOActionTriggerCameraFrameTransition, DTOAction, "Trigger Camera Frame Transition")
};

} // namespace pagemoor
