#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionAlreadyHasScore : public DTOActionBaseServer {
    RECORD(DTOActionAlreadyHasScore, DTOActionBaseServer, "Action Already Has Score")
};

} // namespace pagemoor
