#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionDoNothing : public DTOAction {
    RECORD(DTOActionDoNothing, DTOAction, "Do Nothing")
};

} // namespace pagemoor
