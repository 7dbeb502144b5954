#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// A move, fade, scale, tint or turn for any item, told in texts. It begins at once: a delay holds what
/// follows only.
class DTOGeneralAction : public DTOAction {
    RECORD(DTOGeneralAction, DTOAction, "General Action")
    /// Move To, Move By, Fade In, Fade Out, Fade To, Scale To, Scale By, Tint To, Tint By, Rotate To or
    /// Rotate By
    FIELD(std::string, ActionType, "Action Type")
    FIELD(std::string, Argument1, "Argument 1") ///< the duration
    FIELD(std::string, Argument2, "Argument 2") ///< whole numbers, but for places and ways
    FIELD(std::string, Argument3, "Argument 3")
    FIELD(std::string, Argument4, "Argument 4")
    ID_OF(DTOPageItem, TargetId, "Target Id")
};

} // namespace pagemoor
