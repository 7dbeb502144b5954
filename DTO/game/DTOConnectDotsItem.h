#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A picture on which the reader draws lines from dot to dot.
class DTOConnectDotsItem : public DTOSprite {
    RECORD(DTOConnectDotsItem, DTOSprite, "Connect Dots Item")

public:
    /// Creates the item from a sprite whose "On Touch Move" contains the dots. The new item takes over all
    /// records that the sprite owns.
    explicit DTOConnectDotsItem(const DTOSprite& sprite) : DTOSprite(sprite) { setParentOfRecords(); }
    DTOConnectDotsItem() = default;
};

} // namespace pagemoor
