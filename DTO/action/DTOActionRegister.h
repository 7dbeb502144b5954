#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Creates an account with the values of a form.
class DTOActionRegister : public DTOActionBaseServer {
    RECORD(DTOActionRegister, DTOActionBaseServer, "Action Register")
};

} // namespace pagemoor
