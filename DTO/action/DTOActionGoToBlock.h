#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows another block of the container that the item stands in.
class DTOActionGoToBlock : public DTOAction {
    RECORD(DTOActionGoToBlock, DTOAction, "Go To Block")
    FIELD(int, BlockIndex, "Block Index", -1)

public:
    DTOActionGoToBlock() = default;
    /// The same for a page that has become a block, under the id by which others name it.
    explicit DTOActionGoToBlock(const class DTOActionGoToPage& other);
};

} // namespace pagemoor
