#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A group of items that can be moved, scaled and faded like a single item.
class DTOItemGroup : public DTOPageItemContainer {
    RECORD(DTOItemGroup, DTOPageItemContainer, "Item Group")
};

} // namespace pagemoor
