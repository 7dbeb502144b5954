#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Changes the colour of the item, by an amount or to one.
class DTOActionTint : public DTOAction {
    RECORD(DTOActionTint, DTOAction, "Tint")
    FIELD(bool, FunctionBy, "Function Work as By")
    FIELD(float, Duration, "Duration", 0.5f)
    FIELD(Color4, Color, "Color")
};

} // namespace pagemoor
