#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows another block of the "Page Item Block" that contains the item. A block is a group of items, and only
/// one block is visible at a time.
class DTOActionGoToBlock : public DTOAction {
    RECORD(DTOActionGoToBlock, DTOAction, "Go To Block")
    FIELD(int, BlockIndex, "Block Index", -1)

public:
    DTOActionGoToBlock() = default;
    /// Creates the action from an action that opens a page, with the same id. This is needed when the pages
    /// of a book are converted to blocks.
    explicit DTOActionGoToBlock(const class DTOActionGoToPage& other);
};

} // namespace pagemoor
