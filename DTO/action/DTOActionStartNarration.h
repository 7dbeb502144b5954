#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Reads a text aloud. The next action waits until the text has been read. If the reading starts again
/// meanwhile, the next action waits for the new end.
class DTOActionStartNarration : public DTOAction {
    RECORD(DTOActionStartNarration, DTOAction, "Start Narration")
};

} // namespace pagemoor
