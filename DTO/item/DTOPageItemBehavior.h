#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Base of what an item can do on its own, beside its body.
class DTOPageItemBehavior : public DTO {
    RECORD(DTOPageItemBehavior, DTO, "Page Item Behavior")
};

} // namespace pagemoor
