#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionValidateVersion : public DTOActionBaseServer {
    RECORD(DTOActionValidateVersion, DTOActionBaseServer, "Validate Version")
};

} // namespace pagemoor
