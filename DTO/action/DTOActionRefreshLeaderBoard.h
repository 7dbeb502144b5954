#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionRefreshLeaderBoard : public DTOAction {
    RECORD(DTOActionRefreshLeaderBoard, DTOAction, "Refresh Leader Board")
};

} // namespace pagemoor
