#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionAlreadyHasScore : public DTOActionBaseServer {
    RECORD(DTOActionAlreadyHasScore, DTOActionBaseServer, "Action Already Has Score")
};

} // namespace pagemoor
