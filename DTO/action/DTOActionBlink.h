#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Tints the item twice for a short time.
class DTOActionBlink : public DTOAction {
    RECORD(DTOActionBlink, DTOAction, "Blink")
    /// The time for each of the two tints. There is a pause of 0.5 seconds between them.
    FIELD(float, Duration, "Duration", 0.5f)
    FIELD(Color4, Color, "Color")
};

} // namespace pagemoor
