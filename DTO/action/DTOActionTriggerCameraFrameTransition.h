#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves the camera from the "Camera Frame" that has this action to the next frame. Only frames with "Use
/// Automatic Transition" 0 need such an action, because the camera waits there.
class DTOActionTriggerCameraFrameTransition : public DTOAction {
    RECORD(DTOActionTriggerCameraFrameTransition, DTOAction, "Trigger Camera Frame Transition")
};

} // namespace pagemoor
