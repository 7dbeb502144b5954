#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Fetches the list of titles that the reader's account owns.
class DTOActionSyncBooks : public DTOActionBaseServer {
    RECORD(DTOActionSyncBooks, DTOActionBaseServer, "Action Sync Books")
};

} // namespace pagemoor
