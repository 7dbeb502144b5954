#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It only plays its sound and starts its next actions.
class DTOActionVerifyGameCenterUserAuthenticated : public DTOActionWithCondition {
    RECORD(DTOActionVerifyGameCenterUserAuthenticated, DTOActionWithCondition,
           "Verify Game Center User Authenticated")
};

} // namespace pagemoor
