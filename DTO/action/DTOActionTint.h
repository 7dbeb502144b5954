#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Tints the item.
class DTOActionTint : public DTOAction {
    RECORD(DTOActionTint, DTOAction, "Tint")
    /// Whether "Color" is added to the current colour. Otherwise it is the new colour. An item that was never
    /// tinted is white, so adding a colour to it has no visible effect.
    FIELD(bool, FunctionBy, "Function Work as By")
    FIELD(float, Duration, "Duration", 0.5f)
    FIELD(Color4, Color, "Color")
};

} // namespace pagemoor
