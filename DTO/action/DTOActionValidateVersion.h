#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionValidateVersion : public DTOActionBaseServer {
    RECORD(DTOActionValidateVersion, DTOActionBaseServer, "Validate Version")
};

} // namespace pagemoor
