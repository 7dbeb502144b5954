#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// At the first run, fades the item out if it is visible, and in if it is hidden. Each further start
/// does the opposite of the start before. The repetitions of "Play Count" all do the same.
class DTOActionToggleFadeInFadeOut : public DTOAction {
    RECORD(DTOActionToggleFadeInFadeOut, DTOAction, "Toggle Fade In Fade Out")
    FIELD(float, FadeInDuration, "Fade In Duration", 0.5f)
    FIELD(float, FadeOutDuration, "Fade Out Duration", 0.5f)
};

} // namespace pagemoor
