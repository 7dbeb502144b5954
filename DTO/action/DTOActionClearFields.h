#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

class DTOActionClearFields : public DTOActionBaseServer {
    RECORD(DTOActionClearFields, DTOActionBaseServer, "Clear Fields")
};

} // namespace pagemoor
