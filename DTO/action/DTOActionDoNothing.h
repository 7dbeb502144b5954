#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Ends at once. Good for starting others along with it.
class DTOActionDoNothing : public DTOAction {
    RECORD(DTOActionDoNothing, DTOAction, "Do Nothing")
};

} // namespace pagemoor
