#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The base class of the records in "Page Item Behavior List", which have no effect.
class DTOPageItemBehavior : public DTO {
    RECORD(DTOPageItemBehavior, DTO, "Page Item Behavior")
};

} // namespace pagemoor
