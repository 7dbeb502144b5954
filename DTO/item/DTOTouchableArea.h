#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A place to touch, with nothing to see.
class DTOTouchableArea : public DTOPageItem {
    RECORD(DTOTouchableArea, DTOPageItem, "Touchable Area")
};

} // namespace pagemoor
