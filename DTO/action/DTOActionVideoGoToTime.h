#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Plays a video from a second on.
class DTOActionVideoGoToTime : public DTOAction {
    RECORD(DTOActionVideoGoToTime, DTOAction, "Video Go To Time")
    FIELD(float, TimeInSeconds, "Time")
    FIELD(bool, PlayVideo, "Play Video", true) ///< without effect
};

} // namespace pagemoor
