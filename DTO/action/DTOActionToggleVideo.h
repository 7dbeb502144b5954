#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Pauses a running video, or resumes a paused video.
class DTOActionToggleVideo : public DTOAction {
    RECORD(DTOActionToggleVideo, DTOAction, "Pause Resume Video")
    FIELD(bool, HideOnPause, "Hide On Pause", true) ///< without effect
};

} // namespace pagemoor
