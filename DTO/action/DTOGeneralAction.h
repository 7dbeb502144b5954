#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves, fades, scales, tints or rotates an item. "Action Type" selects the effect. The effect begins
/// immediately, even if the action has a "Delay To Run". The delay only affects the next actions. The next
/// action does not wait for the end of the effect, and repetitions of the action do not repeat the effect.
class DTOGeneralAction : public DTOAction {
    RECORD(DTOGeneralAction, DTOAction, "General Action")
    /// One of the effects Move To, Move By, Fade In, Fade Out, Fade To, Scale To, Scale By, Tint To, Tint By,
    /// Rotate To and Rotate By.
    FIELD(std::string, ActionType, "Action Type")
    FIELD(std::string, Argument1, "Argument 1") ///< the duration in seconds
    /// Arguments 2 to 4 are the values of the effect: coordinates, an opacity, a scale, a colour or an angle.
    /// Decimal places are ignored, except in coordinates. A scale of 1.5 therefore has the same effect as 1.
    /// "Scale To" and "Scale By" need the horizontal scale in "Argument 2" and the vertical scale in
    /// "Argument 3".
    FIELD(std::string, Argument2, "Argument 2")
    FIELD(std::string, Argument3, "Argument 3")
    FIELD(std::string, Argument4, "Argument 4")
    /// The item that is changed. The default is the item that has this action.
    ID_OF(DTOPageItem, TargetId, "Target Id")
};

} // namespace pagemoor
