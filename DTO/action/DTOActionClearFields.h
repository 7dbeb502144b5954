#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Resets all fields of a form.
class DTOActionClearFields : public DTOActionBaseServer {
    RECORD(DTOActionClearFields, DTOActionBaseServer, "Clear Fields")
};

} // namespace pagemoor
