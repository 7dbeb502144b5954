#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Succeeds if the reader is logged in.
class DTOActionValidateLogin : public DTOActionWithCondition {
    RECORD(DTOActionValidateLogin, DTOActionWithCondition, "Action Validate Login")
};

} // namespace pagemoor
