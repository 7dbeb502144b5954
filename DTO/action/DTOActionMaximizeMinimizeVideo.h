#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Switches a video between full screen and its window.
class DTOActionMaximizeMinimizeVideo : public DTOAction {
    RECORD(DTOActionMaximizeMinimizeVideo, DTOAction, "Maximize Minimize Video")
    FIELD(float, MinHeight, "Min Height", 10) ///< without effect
    FIELD(float, MaxHeight, "Max Height", 10) ///< without effect
    FIELD(float, MinWidth, "Min Width", 10)   ///< without effect
    FIELD(float, MaxWidth, "Max Width", 10)   ///< without effect
};

} // namespace pagemoor
