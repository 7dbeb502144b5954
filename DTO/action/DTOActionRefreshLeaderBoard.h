#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionRefreshLeaderBoard : public DTOAction {
    RECORD(DTOActionRefreshLeaderBoard, DTOAction, "Refresh Leader Board")
};

} // namespace pagemoor
