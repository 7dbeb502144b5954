#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionRefreshTextVariable : public DTOAction {
    RECORD(DTOActionRefreshTextVariable, DTOAction, "Refresh Text Variable")
};

} // namespace pagemoor
