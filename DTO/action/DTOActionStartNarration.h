#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Reads a text aloud. The next action waits until the text has been read. If the reading is restarted before
/// that, the next action waits for the end of the new reading.
class DTOActionStartNarration : public DTOAction {
    RECORD(DTOActionStartNarration, DTOAction, "Start Narration")
};

} // namespace pagemoor
