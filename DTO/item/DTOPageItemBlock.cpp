/*
 * Picks the blocks out of the items of a container, and finds the position of a block by its id.
 */
#include "DTO/item/DTOPageItemBlock.h"

#include "DTO/item/DTOBlockItem.h"

#include <algorithm>

namespace pagemoor {

std::vector<Ptr<DTOBlockItem>> DTOPageItemBlock::getBlocks() const {
    std::vector<Ptr<DTOBlockItem>> blocks;
    for (const auto& item : getItems())
        if (auto block = kiv::util::cast<DTOBlockItem>(item)) blocks.push_back(block);
    return blocks;
}

// The index counts blocks only: with the items sprite, block A and block B, the id of B gives 1,
// not 2.
int DTOPageItemBlock::getBlockIndex(const std::string& id) const {
    auto blocks = getBlocks();
    auto found =
        std::find_if(blocks.begin(), blocks.end(), [&](auto& block) { return block->getId() == id; });
    return found == blocks.end() ? -1 : int(found - blocks.begin());
}

} // namespace pagemoor
