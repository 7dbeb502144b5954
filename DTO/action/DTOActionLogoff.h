/*
 * Logs the reader off and has no keys of its own.
 */
#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionLogoff : public DTOActionBaseServer {
    RECORD(DTOActionLogoff, DTOActionBaseServer, "Logoff")
};

} // namespace pagemoor
