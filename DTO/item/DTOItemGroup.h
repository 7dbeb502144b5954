#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Items that belong together.
class DTOItemGroup : public DTOPageItemContainer {
    RECORD(DTOItemGroup, DTOPageItemContainer, "Item Group")
};

} // namespace pagemoor
