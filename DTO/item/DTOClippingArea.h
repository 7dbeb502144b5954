#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// A group whose items are visible only inside a rectangle. The scale of the item does not change the size of
/// this rectangle.
class DTOClippingArea : public DTOItemGroup {
    RECORD(DTOClippingArea, DTOItemGroup, "Clipping Area")
    FIELD(int, ClippingWidth, "Width")
    FIELD(int, ClippingHeight, "Height")
};

} // namespace pagemoor
