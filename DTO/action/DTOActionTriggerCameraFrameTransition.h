#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves the camera from the "Camera Frame" that has this action to the next frame. The action is only needed
/// for frames with "Use Automatic Transition" 0, because the camera waits at these frames.
class DTOActionTriggerCameraFrameTransition : public DTOAction {
    RECORD(DTOActionTriggerCameraFrameTransition, DTOAction, "Trigger Camera Frame Transition")
};

} // namespace pagemoor
