#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Starts a video. If the video has its own window, the window opens.
class DTOActionStartMovie : public DTOAction {
    RECORD(DTOActionStartMovie, DTOAction, "Start Video")
    /// Whether the video is shown in front of the page instead of behind it.
    FIELD(bool, CameraFront, "Show Camera In Front")
    FIELD(float, StartTime, "Start Time") ///< in milliseconds
};

} // namespace pagemoor
