#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionVerifyGameCenterUserAuthenticated : public DTOActionWithCondition {
    RECORD(DTOActionVerifyGameCenterUserAuthenticated, DTOActionWithCondition,
           "Verify Game Center User Authenticated")
};

} // namespace pagemoor
