#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// A move, fade, scale, tint or turn for any item, told in texts.
class DTOGeneralAction : public DTOAction {
    RECORD(DTOGeneralAction, DTOAction, "General Action")
    FIELD(std::string, ActionType, "Action Type")
    FIELD(std::string, Argument1, "Argument 1")
    FIELD(std::string, Argument2, "Argument 2")
    FIELD(std::string, Argument3, "Argument 3")
    FIELD(std::string, Argument4, "Argument 4")
    ID_OF(DTOPageItem, TargetId, "Target Id")
};

} // namespace pagemoor
