#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOConnectDotsItem : public DTOSprite {
    RECORD(DTOConnectDotsItem, DTOSprite, "Connect Dots Item")

public:
    /// A sprite that has the dots as its motion, turned into an item of its own. Takes over all that it owns.
    explicit DTOConnectDotsItem(const DTOSprite& sprite) : DTOSprite(sprite) { adoptRecords(); }
    DTOConnectDotsItem() = default;
};

} // namespace pagemoor
