#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStartNarration : public DTOAction {
    RECORD(DTOActionStartNarration, DTOAction, "Start Narration")
};

} // namespace pagemoor
