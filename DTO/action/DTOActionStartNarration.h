#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Reads the text aloud.
class DTOActionStartNarration : public DTOAction {
    RECORD(DTOActionStartNarration, DTOAction, "Start Narration")
};

} // namespace pagemoor
