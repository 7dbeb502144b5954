#pragma once

#include "DTO/item/DTOShape.h"

namespace pagemoor {

/// A shape that follows the outline of the item's image. The outline is stored in the "Edges Set" of the
/// item.
class DTOCalculatedShape : public DTOShape {
    RECORD(DTOCalculatedShape, DTOShape, "Calculated Shape")
};

} // namespace pagemoor
