#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// At the first run, fades the item out if it is visible, and in if it is hidden. Each further run does the
/// opposite of the run before.
class DTOActionToggleFadeInFadeOut : public DTOAction {
    RECORD(DTOActionToggleFadeInFadeOut, DTOAction, "Toggle Fade In Fade Out")
    FIELD(float, FadeInDuration, "Fade In Duration", 0.5f)
    FIELD(float, FadeOutDuration, "Fade Out Duration", 0.5f)
};

} // namespace pagemoor
