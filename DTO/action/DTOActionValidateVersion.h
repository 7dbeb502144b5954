#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It only plays its sound and starts its next actions.
class DTOActionValidateVersion : public DTOActionBaseServer {
    RECORD(DTOActionValidateVersion, DTOActionBaseServer, "Validate Version")
};

} // namespace pagemoor
