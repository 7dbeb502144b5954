#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionRefreshLeaderBoard : public DTOAction {
    RECORD(DTOActionRefreshLeaderBoard, DTOAction, "Refresh Leader Board")
};

} // namespace pagemoor
