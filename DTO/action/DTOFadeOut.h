#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Fades the item out, and then hides it.
class DTOFadeOut : public DTOAction {
    RECORD(DTOFadeOut, DTOAction, "Fade Out")
    FIELD(float, Duration, "Duration")
};

} // namespace pagemoor
