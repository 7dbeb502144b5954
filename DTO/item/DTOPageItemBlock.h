#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A container that shows one of its items at a time.
class DTOPageItemBlock : public DTOPageItemContainer {
    RECORD(DTOPageItemBlock, DTOPageItemContainer, "Page Item Block")
    FIELD(int, CurrentBlockIndex, "Current Block Index")
    FIELD(bool, LoadOnlyOneBlock, "Load Only One Block") ///< without effect

public:
    /// What it steps through. Whatever else stands among its items is no step, and never shown.
    std::vector<Ptr<class DTOBlockItem>> getBlocks() const;
    /// -1 when no block has the id.
    int getBlockIndex(const std::string& id) const;
};

} // namespace pagemoor
