#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionRefreshTextVariable : public DTOAction {
    RECORD(DTOActionRefreshTextVariable, DTOAction, "Refresh Text Variable")
};

} // namespace pagemoor
