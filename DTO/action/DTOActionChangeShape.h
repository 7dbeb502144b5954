#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionChangeShape : public DTOAction {
    RECORD(DTOActionChangeShape, DTOAction, "Change Shape")
    OWNED(DTOShape, DtoNewShape, "New Shape")
};

} // namespace pagemoor
