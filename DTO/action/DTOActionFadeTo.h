#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Fades the item to an opacity.
class DTOActionFadeTo : public DTOAction {
    RECORD(DTOActionFadeTo, DTOAction, "Fade To")
    FIELD(float, Duration, "Duration")
    FIELD(float, Opacity, "Opacity", 255)
};

} // namespace pagemoor
