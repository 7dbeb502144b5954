#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Replaces the shape of the item. The shape defines where the item reacts to touches, and where it collides
/// with other items.
class DTOActionChangeShape : public DTOAction {
    RECORD(DTOActionChangeShape, DTOAction, "Change Shape")
    OWNED(DTOShape, DtoNewShape, "New Shape")
};

} // namespace pagemoor
