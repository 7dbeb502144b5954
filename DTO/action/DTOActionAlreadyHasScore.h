#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It only plays its sound and starts its next actions.
class DTOActionAlreadyHasScore : public DTOActionBaseServer {
    RECORD(DTOActionAlreadyHasScore, DTOActionBaseServer, "Action Already Has Score")
};

} // namespace pagemoor
