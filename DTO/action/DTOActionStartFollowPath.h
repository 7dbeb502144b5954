#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionStartFollowPath : public DTOAction {
    RECORD(DTOActionStartFollowPath, DTOAction, "Action Start Follow Path")
};

} // namespace pagemoor
