#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It only plays its sound and starts its next actions.
class DTOActionPanTo : public DTOAction {
    RECORD(DTOActionPanTo, DTOAction, "Pan To")
    FIELD(float, Duration, "Duration", 1)
    FIELD(int, PanToX, "Pan To X")
    FIELD(int, PanToY, "Pan To Y")
};

} // namespace pagemoor
