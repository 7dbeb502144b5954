#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Tints the item twice for a short time.
class DTOActionBlink : public DTOAction {
    RECORD(DTOActionBlink, DTOAction, "Blink")
    FIELD(float, Duration, "Duration", 0.5f)
    FIELD(Color4, Color, "Color")
};

} // namespace pagemoor
