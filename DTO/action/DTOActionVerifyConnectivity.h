#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Succeeds when the device can reach the network.
class DTOActionVerifyConnectivity : public DTOActionWithCondition {
    RECORD(DTOActionVerifyConnectivity, DTOActionWithCondition, "Verify Connectivity")
    FIELD(bool, ShowMessageOnFailure, "ShowMessageOnFailure", true)
};

} // namespace pagemoor
