#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A container with several groups of items ("Block Item"). It shows one of these blocks at a time. If a page
/// has several of these containers, the page buttons only change the blocks of the first one.
class DTOPageItemBlock : public DTOPageItemContainer {
    RECORD(DTOPageItemBlock, DTOPageItemContainer, "Page Item Block")
    FIELD(int, CurrentBlockIndex, "Current Block Index")
    FIELD(bool, LoadOnlyOneBlock, "Load Only One Block") ///< without effect

public:
    /// Returns the blocks of the container. Other items in the container are never shown.
    std::vector<Ptr<class DTOBlockItem>> getBlocks() const;
    /// Returns -1 if no block has this id.
    int getBlockIndex(const std::string& id) const;
};

} // namespace pagemoor
