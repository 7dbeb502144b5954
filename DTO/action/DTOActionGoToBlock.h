#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows another block of the "Page Item Block" that contains the item.
class DTOActionGoToBlock : public DTOAction {
    RECORD(DTOActionGoToBlock, DTOAction, "Go To Block")
    FIELD(int, BlockIndex, "Block Index", -1)

public:
    DTOActionGoToBlock() = default;
    /// Converts an action that opens a page. This is needed when the pages of a book become blocks. The new
    /// action has the same id.
    explicit DTOActionGoToBlock(const class DTOActionGoToPage& other);
};

} // namespace pagemoor
