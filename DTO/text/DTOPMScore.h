#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A text that shows the score of a game.
class DTOPMScore : public DTOText {
    RECORD(DTOPMScore, DTOText, "PMScore")
    LIST(DTOActionByScore, ActionsByScore, "Actions By Score")
    FIELD(int, InitialValue, "Initial Value")
    FIELD(bool, UseLimits, "Use Limits")                 ///< without effect
    FIELD(float, MinimumValue, "Minimum Value", -999999) ///< without effect
    FIELD(float, MaximumValue, "Maximum Value", 999999)  ///< without effect
    FIELD(bool, ShowFraction, "Show Fractionary Part")   ///< without effect
};

} // namespace pagemoor
