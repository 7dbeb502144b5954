#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionRefreshTextVariable : public DTOAction {
    RECORD(DTOActionRefreshTextVariable, DTOAction, "Refresh Text Variable")
};

} // namespace pagemoor
