#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Fades the background music to a fraction of the volume that the reader has set.
class DTOActionFadeToBackgroundMusic : public DTOAction {
    RECORD(DTOActionFadeToBackgroundMusic, DTOAction, "Fade To Background Music")
    FIELD(float, Duration, "Duration")
    FIELD(float, FadeTo, "Fade To")
};

} // namespace pagemoor
