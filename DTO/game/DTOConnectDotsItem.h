#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A picture on which the reader draws lines from dot to dot.
class DTOConnectDotsItem : public DTOSprite {
    RECORD(DTOConnectDotsItem, DTOSprite, "Connect Dots Item")

public:
    /// Converts a sprite into a "Connect Dots Item". The records inside the sprite, for example its "On Touch
    /// Move" with the dots, then belong to the new item.
    explicit DTOConnectDotsItem(const DTOSprite& sprite) : DTOSprite(sprite) { setAsParentOfOwnedRecords(); }
    DTOConnectDotsItem() = default;
};

} // namespace pagemoor
