#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Starts a video, or opens the window that it plays in.
class DTOActionStartMovie : public DTOAction {
    RECORD(DTOActionStartMovie, DTOAction, "Start Video")
    FIELD(bool, CameraFront, "Show Camera In Front")
    FIELD(float, StartTime, "Start Time") ///< milliseconds
};

} // namespace pagemoor
