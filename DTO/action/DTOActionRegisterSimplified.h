#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// The same with fewer fields.
class DTOActionRegisterSimplified : public DTOActionBaseServer {
    RECORD(DTOActionRegisterSimplified, DTOActionBaseServer, "Action Register Simplified")
    FIELD(std::string, ActionOnInvalidAge, "Action On Invalid Age") ///< without effect
};

} // namespace pagemoor
