#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Plays a video from a certain time. The video must have been started before.
class DTOActionVideoGoToTime : public DTOAction {
    RECORD(DTOActionVideoGoToTime, DTOAction, "Video Go To Time")
    FIELD(float, TimeInSeconds, "Time")
    FIELD(bool, PlayVideo, "Play Video", true) ///< without effect
};

} // namespace pagemoor
