#pragma once

#include "DTO/item/DTOBlockItem.h"

namespace pagemoor {

/// A group of items that is shown while the video of an episode is paused.
class DTOSerialetBlockItem : public DTOBlockItem {
    RECORD(DTOSerialetBlockItem, DTOBlockItem, "Serialet Block Item")
};

} // namespace pagemoor
