#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Succeeds if the device is connected to the internet.
class DTOActionVerifyConnectivity : public DTOActionWithCondition {
    RECORD(DTOActionVerifyConnectivity, DTOActionWithCondition, "Verify Connectivity")
    FIELD(bool, ShowMessageOnFailure, "ShowMessageOnFailure", true)
};

} // namespace pagemoor
