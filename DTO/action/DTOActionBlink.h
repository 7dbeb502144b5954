#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Colours the item, twice for a moment.
class DTOActionBlink : public DTOAction {
    RECORD(DTOActionBlink, DTOAction, "Blink")
    FIELD(float, Duration, "Duration", 0.5f)
    FIELD(Color4, Color, "Color")
};

} // namespace pagemoor
