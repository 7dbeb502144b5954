#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; nothing moves.
class DTOActionPanTo : public DTOAction {
    RECORD(DTOActionPanTo, DTOAction, "Pan To")
    FIELD(float, Duration, "Duration", 1)
    FIELD(int, PanToX, "Pan To X")
    FIELD(int, PanToY, "Pan To Y")
};

} // namespace pagemoor
