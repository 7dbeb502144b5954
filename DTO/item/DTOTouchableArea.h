#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOTouchableArea : public DTOPageItem {
    RECORD(DTOTouchableArea, DTOPageItem, "Touchable Area")
};

} // namespace pagemoor
