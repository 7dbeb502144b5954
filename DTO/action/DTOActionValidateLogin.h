#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

class DTOActionValidateLogin : public DTOActionWithCondition {
    RECORD(DTOActionValidateLogin, DTOActionWithCondition, "Action Validate Login")
};

} // namespace pagemoor
