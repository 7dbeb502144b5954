#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

class DTOActionVerifyGameCenterUserAuthenticated : public DTOActionWithCondition {
    RECORD(DTOActionVerifyGameCenterUserAuthenticated, DTOActionWithCondition,
           "Verify Game Center User Authenticated")
};

} // namespace pagemoor
