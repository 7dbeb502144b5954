#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A line between two points. The points are relative to the position of the item if "Anchor X" and "Anchor
/// Y" are 0.
class DTOLine : public DTOPageItem {
    RECORD(DTOLine, DTOPageItem, "Line")
    FIELD(float, XOrigin, "Origin X")
    FIELD(float, YOrigin, "Origin Y")
    FIELD(float, XDestination, "Destination X")
    FIELD(float, YDestination, "Destination Y")
    FIELD(float, Width, "Width")
    FIELD(Color3, LineColor, "Line Color")
    /// When this item moves, the destination of the line moves with it.
    ID_OF(DTOPageItem, ReferenceId, "Reference Id")
    OWNED(DTOPageItem, Reference, "Reference") ///< without effect
    NEEDS("Width")
};

} // namespace pagemoor
