#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Sends the camera on from a frame that waits for it ("Use Automatic Transition" 0). Each of these frames
/// needs one of its own.
class DTOActionTriggerCameraFrameTransition : public DTOAction {
    RECORD(DTOActionTriggerCameraFrameTransition, DTOAction, "Trigger Camera Frame Transition")
};

} // namespace pagemoor
