#pragma once

#include "DTO/item/DTOBlockItem.h"

namespace pagemoor {

/// A block of items that is shown while the video of an episode pauses.
class DTOSerialetBlockItem : public DTOBlockItem {
    RECORD(DTOSerialetBlockItem, DTOBlockItem, "Serialet Block Item")
};

} // namespace pagemoor
