#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Scales the item.
class DTOActionScale : public DTOAction {
    RECORD(DTOActionScale, DTOAction, "Action Scale")
    FIELD(float, Duration, "Scale Duration")
    /// If this value is not 1, it replaces "Scale Size X" and "Scale Size Y".
    FIELD(float, ScaleSize, "Scale Size", 1)
    FIELD(float, ScaleSize_X, "Scale Size X", 1)
    FIELD(float, ScaleSize_Y, "Scale Size Y", 1)
};

} // namespace pagemoor
