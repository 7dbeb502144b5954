#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionStartFollowPath : public DTOAction {
    RECORD(DTOActionStartFollowPath, DTOAction, "Action Start Follow Path")
};

} // namespace pagemoor
