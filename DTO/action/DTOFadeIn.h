#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Makes the item visible and fades it in.
class DTOFadeIn : public DTOAction {
    RECORD(DTOFadeIn, DTOAction, "Fade In")
    FIELD(float, Duration, "Duration")
    /// Whether the fade begins with the opacity 0, and not with the current opacity.
    FIELD(bool, IgnoreTheCurrentOpacity, "Ignore The Current Opacity", true)
};

} // namespace pagemoor
