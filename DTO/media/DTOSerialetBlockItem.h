#pragma once

#include "DTO/item/DTOBlockItem.h"

namespace pagemoor {

/// A block of an episode.
class DTOSerialetBlockItem : public DTOBlockItem {
    RECORD(DTOSerialetBlockItem, DTOBlockItem, "Serialet Block Item")
};

} // namespace pagemoor
