#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Makes an account from the fields of a form.
class DTOActionRegister : public DTOActionBaseServer {
    RECORD(DTOActionRegister, DTOActionBaseServer, "Action Register")
};

} // namespace pagemoor
