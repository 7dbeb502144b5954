#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Reads the text aloud. What follows waits for the end, also when the reading begins anew meanwhile.
class DTOActionStartNarration : public DTOAction {
    RECORD(DTOActionStartNarration, DTOAction, "Start Narration")
};

} // namespace pagemoor
