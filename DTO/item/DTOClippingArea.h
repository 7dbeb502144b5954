#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// Shows only what lies inside of it.
class DTOClippingArea : public DTOItemGroup {
    RECORD(DTOClippingArea, DTOItemGroup, "Clipping Area")
    FIELD(int, ClippingWidth, "Width")
    FIELD(int, ClippingHeight, "Height")
};

} // namespace pagemoor
