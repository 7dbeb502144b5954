#pragma once

#include "DTO/widget/DTOItemGroup.h"

namespace pagemoor {

class DTOClippingArea : public DTOItemGroup {
    RECORD(DTOClippingArea, DTOItemGroup, "Clipping Area")
    FIELD(int, ClippingWidth, "Width")
    FIELD(int, ClippingHeight, "Height")
};

} // namespace pagemoor
