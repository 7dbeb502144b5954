#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Downloads the titles (books) that belong to the reader's account.
class DTOActionSyncBooks : public DTOActionBaseServer {
    RECORD(DTOActionSyncBooks, DTOActionBaseServer, "Action Sync Books")
};

} // namespace pagemoor
