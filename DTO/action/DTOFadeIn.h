#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows the item and fades it in.
class DTOFadeIn : public DTOAction {
    RECORD(DTOFadeIn, DTOAction, "Fade In")
    FIELD(float, Duration, "Duration")
    FIELD(bool, IgnoreTheCurrentOpacity, "Ignore The Current Opacity", true)
};

} // namespace pagemoor
