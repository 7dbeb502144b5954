#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Makes an account from the fields of a shorter form.
class DTOActionRegisterSimplified : public DTOActionBaseServer {
    RECORD(DTOActionRegisterSimplified, DTOActionBaseServer, "Action Register Simplified")
    FIELD(std::string, ActionOnInvalidAge, "Action On Invalid Age") ///< without effect
};

} // namespace pagemoor
