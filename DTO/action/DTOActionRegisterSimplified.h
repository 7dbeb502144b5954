#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionRegisterSimplified : public DTOActionBaseServer {
    RECORD(DTOActionRegisterSimplified, DTOActionBaseServer, "Action Register Simplified")
    FIELD(std::string, ActionOnInvalidAge, "Action On Invalid Age")
};

} // namespace pagemoor
