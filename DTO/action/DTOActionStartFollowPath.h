#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStartFollowPath : public DTOAction {
    RECORD(DTOActionStartFollowPath, DTOAction, "Action Start Follow Path")
};

} // namespace pagemoor
