#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionLogin : public DTOActionBaseServer {
    RECORD(DTOActionLogin, DTOActionBaseServer, "Action Login")
};

} // namespace pagemoor
