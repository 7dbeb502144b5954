#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Does nothing itself, but can start several other actions.
class DTOActionDoNothing : public DTOAction {
    RECORD(DTOActionDoNothing, DTOAction, "Do Nothing")
};

} // namespace pagemoor
