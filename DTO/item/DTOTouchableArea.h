#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An invisible area that the reader can touch.
class DTOTouchableArea : public DTOPageItem {
    RECORD(DTOTouchableArea, DTOPageItem, "Touchable Area")
};

} // namespace pagemoor
