#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Logs the reader in with the values of a form.
class DTOActionLogin : public DTOActionBaseServer {
    RECORD(DTOActionLogin, DTOActionBaseServer, "Action Login")
};

} // namespace pagemoor
