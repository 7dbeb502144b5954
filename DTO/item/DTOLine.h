#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A line between two points. The points are relative to the position of the item. "Anchor X" and "Anchor Y"
/// must be 0, otherwise the line is shifted.
class DTOLine : public DTOPageItem {
    RECORD(DTOLine, DTOPageItem, "Line")
    FIELD(float, XOrigin, "Origin X")
    FIELD(float, YOrigin, "Origin Y")
    FIELD(float, XDestination, "Destination X")
    FIELD(float, YDestination, "Destination Y")
    FIELD(float, Width, "Width")
    FIELD(Color3, LineColor, "Line Color")
    /// The id of another item. When that item moves, the "Destination" end of the line moves with it.
    ID_OF(DTOPageItem, ReferenceId, "Reference Id")
    OWNED(DTOPageItem, Reference, "Reference") ///< without effect
    NEEDS("Width")

public:
    bool hasAnchorPoint() const override { return true; }
};

} // namespace pagemoor
