#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Creates an account with the values of a form that has fewer fields than the form for "Action Register".
class DTOActionRegisterSimplified : public DTOActionBaseServer {
    RECORD(DTOActionRegisterSimplified, DTOActionBaseServer, "Action Register Simplified")
    FIELD(std::string, ActionOnInvalidAge, "Action On Invalid Age") ///< without effect
};

} // namespace pagemoor
