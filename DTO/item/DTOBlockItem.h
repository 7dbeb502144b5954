#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A group of items inside a "Page Item Block". Such a container shows only one of its blocks at a time.
class DTOBlockItem : public DTOPageItemContainer {
    RECORD(DTOBlockItem, DTOPageItemContainer, "Block Item")
    ID_OF(DTOAction, ActionOnEnterBlock, "Action On Enter Block")
};

} // namespace pagemoor
