#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionRegister : public DTOActionBaseServer {
    RECORD(DTOActionRegister, DTOActionBaseServer, "Action Register")
};

} // namespace pagemoor
