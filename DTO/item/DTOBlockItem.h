#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A block: what one item of a block container shows.
class DTOBlockItem : public DTOPageItemContainer {
    RECORD(DTOBlockItem, DTOPageItemContainer, "Block Item")
    ID_OF(DTOAction, ActionOnEnterBlock, "Action On Enter Block")
};

} // namespace pagemoor
