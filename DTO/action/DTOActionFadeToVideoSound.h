#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Fades the sound of a video to a volume.
class DTOActionFadeToVideoSound : public DTOAction {
    RECORD(DTOActionFadeToVideoSound, DTOAction, "Fade To Video Sound")
    FIELD(float, Duration, "Duration")
    FIELD(float, FadeTo, "Fade To")
};

} // namespace pagemoor
