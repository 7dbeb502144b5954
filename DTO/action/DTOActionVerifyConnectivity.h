#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

class DTOActionVerifyConnectivity : public DTOActionWithCondition {
    RECORD(DTOActionVerifyConnectivity, DTOActionWithCondition, "Verify Connectivity")
    FIELD(bool, ShowMessageOnFailure, "ShowMessageOnFailure", true)
};

} // namespace pagemoor
