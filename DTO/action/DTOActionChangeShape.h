#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Replaces the shape that the item uses for touches and for its body.
class DTOActionChangeShape : public DTOAction {
    RECORD(DTOActionChangeShape, DTOAction, "Change Shape")
    OWNED(DTOShape, DtoNewShape, "New Shape")
    NEEDS("New Shape")
};

} // namespace pagemoor
