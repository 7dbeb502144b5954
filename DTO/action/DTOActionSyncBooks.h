#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionSyncBooks : public DTOActionBaseServer {
    RECORD(DTOActionSyncBooks, DTOActionBaseServer, "Action Sync Books")
};

} // namespace pagemoor
